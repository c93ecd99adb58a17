namespace Sixways.Game.Items;

/// <summary>A command has raised a piece of gear.</summary>
public delegate void PieceRaised(EquipInfo before, EquipInfo piece);
