namespace Sixways.Game.Summit;

/// <summary>A hero of somebody who has come to the summit.</summary>
public sealed record OutGameHeroInfo(IconData Icon, long battleSword)
{
    public static OutGameHeroInfo Read(JsonValue json) => new(IconData.Read(json), json.GetLong("battleSword"));

    public static OutGameHeroInfo Read(HeroInfo hero) => new(new(hero.heroId, hero.grade, hero.level, hero.starLevel), hero.battleSword);
}

/// <summary>Two teams of five, in the order in which they fight. An empty place has no hero.</summary>
public sealed record SummitLineUp(IReadOnlyList<OutGameHeroInfo?> Heroes)
{
    public const int TeamSize = 5;

    /// <summary>From the ids of the places, and the array of what is known of the heroes.</summary>
    public static SummitLineUp Read(JsonValue ids, JsonValue heroes)
    {
        var known = heroes.Select(OutGameHeroInfo.Read).LastWins(hero => hero.Icon.Id);
        return new([.. ids.Select(id => known.GetValueOrDefault(id.GetInt()))]);
    }

    /// <summary>The player's own, as it is saved; null when it is not.</summary>
    public static SummitLineUp? Saved() => TeamChapterManager.Instance.GetChaptersBattleFormationInfo(PvpPlayId.PeakGame) is { } saved
        ? new([.. saved.Select(id => HeroManager.Instance.GetHeroInfoById(id) is { } hero ? OutGameHeroInfo.Read(hero) : null)])
        : null;

    public IEnumerable<OutGameHeroInfo?> Team(int team) => Heroes.Skip(team * TeamSize).Take(TeamSize);
}
