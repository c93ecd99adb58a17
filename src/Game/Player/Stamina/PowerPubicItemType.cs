namespace Sixways.Game.Player;

/// <summary>The sources that <see cref="PowerPublicPanel"/> lists. Their numbers name their texts and pictures.</summary>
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
