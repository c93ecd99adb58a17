namespace Sixways.Game.Player;

/// <summary>The sources that <see cref="PowerPublicPanel"/> lists. Their numbers are part of their texts' keys and pictures' names.</summary>
public enum PowerPubicItemType
{
    None,
    PowerMenory,
    PowerStore,
    PowerLittleKnapsack,
    PowerBigKnapsack,
    StoryChanllge,
    DailtTask,
    SocietyStory,
    SocietySign,
    SocietyBattle,
    SocietyTecno,
}
