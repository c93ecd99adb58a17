namespace Sixways.Game.Player;

/// <summary>Somebody's hero, as far as its picture needs it.</summary>
/// <param name="Quality">The grade.</param>
/// <param name="Start">The number of stars.</param>
public sealed record IconData(int Id, int Quality, int Level, int Start)
{
    public static IconData Read(JsonValue hero) =>
        new(hero.GetInt("heroId"), hero.GetInt("grade"), hero.GetInt("level"), hero.GetInt(hero.HasKey("star") ? "star" : "starLevel"));
}

/// <summary>The picture of a hero in another player's team, or of an empty place in it.</summary>
public sealed class PlayerIconCtr : HeroItemCtrl
{
    public void RefreshHeroInfo(HeroInfo? info) => SetInfo(info?.heroId ?? 0, info?.level ?? 0, info?.grade ?? 1, info?.starLevel ?? 0);

    /// <summary>Level and stars show only for a hero that the player has.</summary>
    public void Refresh(int heroId)
    {
        var owned = HeroManager.Instance.GetHeroInfoById(heroId);
        SetInfo(heroId, owned?.level ?? 0, 1, owned?.starLevel ?? 0);
    }

    public void RefreshIconData(IconData iconData) => SetInfo(iconData.Id, iconData.Level, iconData.Quality, iconData.Start);
}
