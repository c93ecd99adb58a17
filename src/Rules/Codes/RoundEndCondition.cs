namespace Sixways.Rules;

/// <summary>What ends a round between camps.</summary>
public enum RoundEndCondition
{
    AllRoadDead = 1,
    MainHeroDead = 2,
}
