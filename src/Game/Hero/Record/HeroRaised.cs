namespace Sixways.Game.Hero;

/// <summary>A command has raised a hero. A method of a component is not called when that component is gone.</summary>
public delegate void HeroRaised(HeroInfo before, HeroInfo hero);
