namespace Sixways.Game.Ui;

/// <summary>The colour of a bar or a badge: azure for what grows, jade for health, amber for anger and waves, ruby for enemies.</summary>
public enum Hue { Azure, Jade, Amber, Ruby, Ash }
