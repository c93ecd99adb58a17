namespace Sixways.Game.Ui;

/// <summary>The last words of a tip, about somebody else, whose face stands before them.</summary>
public readonly record struct TipNote(string Face, int Quality, string Text);
