namespace Sixways.Game.Teams;

/// <summary>A hero whom a member of the room has placed.</summary>
public sealed record TeamArrayHeroInfo(int heroId, int index, long battleSword, int level, int grade, int starLevel, string gpId);

/// <summary>What a member of the room brings to the battle.</summary>
public sealed class TeamArrayInfo
{
    public TeamArrayInfo(JsonValue member)
    {
        (gpId, order, IsReady) = (member["gpId"].GetText(), member.GetInt("order"), member.GetInt("status") > 0);
        heroInfos =
        [
            .. member["heroInfo"].Select(hero => new TeamArrayHeroInfo(
                hero.GetInt("heroId"), hero.GetInt("index"), hero.GetLong("battleSword"), hero.GetInt("level"), hero.GetInt("grade"),
                hero.GetInt("starLevel"), gpId)),
        ];
    }

    public string gpId { get; }

    public int order { get; }

    public bool IsReady { get; }

    public IReadOnlyList<TeamArrayHeroInfo> heroInfos { get; }

    public TeamArrayHeroInfo? GetHeroInfoByIndex(int pit) => heroInfos.LastOrDefault(hero => hero.index == pit);
}
