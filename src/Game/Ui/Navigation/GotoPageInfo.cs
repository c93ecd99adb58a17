namespace Sixways.Game.Ui;

/// <summary>A screen to open again on the return to the main scene: a function and the values of its jump.</summary>
public sealed record GotoPageInfo(int Id, params IReadOnlyList<int> Values);
