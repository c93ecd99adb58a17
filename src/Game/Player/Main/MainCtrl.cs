namespace Sixways.Game.Player;

/// <summary>The main screen, under all others.</summary>
public sealed class MainCtrl : UIComponent;
