namespace Sixways.Game.Battle;

/// <summary>Why a battle was lost, as its course shows it, and what would help.</summary>
public static class PvpCounsel
{
    /// <summary>So much stronger teams win however one stands; so much tougher heroes belong in front.</summary>
    private const float TooStrong = 1.3f, Tougher = 1.25f;

    /// <summary>The share of the winners' health up to which it was a near thing.</summary>
    private const float NearlyBeaten = 0.35f;

    private static readonly string[] Roads = ["camp_lose_road_1", "camp_lose_road_2", "camp_lose_road_3"];

    public static string For(PvpBattleManager battle, PvpCampType own)
    {
        var other = own == PvpCampType.Attack ? PvpCampType.Defend : PvpCampType.Attack;
        // Attackers can lose to nobody's sword, which no picture shows.
        if (own == PvpCampType.Attack && battle.Info.GetCampInfoList(own).Count == 1 && battle.GetCamp(own).Lord?.IsDead() != true)
        {
            if (HasHeroes(own))
                return LanguageTool.GetText("camp_lose_time");
            if (!HasHeroes(other))
                return LanguageTool.GetText("camp_lose_nobody");
        }
        var (ownPower, power) = (battle.Info.PowerOf(own), battle.Info.PowerOf(other));
        if (power > ownPower * TooStrong)
            return LanguageTool.GetText("camp_lose_power", $"{power:N0}", $"{ownPower:N0}");
        if (battle.Info.GetCampInfoList(own) is [var team] && battle.Info.GetCampInfoList(other) is [{ BattleWaveInfo: null } rivals])
        {
            if (OpenRoad(team, rivals) is { } road)
                return LanguageTool.GetText(Roads[road - 1]);
            if (battle.GetCamp(own).Lord is { FellIn: > 0 } lord && HeroesLeftBy(lord) is var standing
                && standing * 2 >= battle.GetCamp(own).GetCampRoadPlayers().Count)
                return LanguageTool.GetText("camp_lose_lord", $"{lord.FellIn * battle.Field.FrameTime:0}", standing);
            if (!team.IsShared && WeakestInFront(PvpDeeds.Of(battle, own)) is var (front, behind))
                return LanguageTool.GetText("camp_lose_front", NameOf(front), $"{front.FellAfter:0}", NameOf(behind));
        }
        var left = HealthLeft(battle.GetCamp(other));
        if (left < NearlyBeaten && battle.GetLeftPlayerNum(other) == 1)
            return LanguageTool.GetText("camp_lose_close", $"{Math.Max(1, left * 100):0}");
        if (battle.Info.GetCampInfoList(other) is [_, _, ..] teams && teams.MaxBy(team => team.KillNum) is { KillNum: > 1 } champion)
            return LanguageTool.GetText("camp_lose_champion", PvpTeamFace.Of(champion).Name, champion.KillNum);
        return PvpDeeds.Of(battle, other) is [{ Dealt: > 0 } striker, ..]
            ? LanguageTool.GetText("camp_lose_striker", NameOf(striker), $"{striker.Dealt:N0}")
            : LanguageTool.GetText("camp_lose_advice");

        int HeroesLeftBy(PvpLogicLord lord) =>
            battle.GetCamp(own).GetCampRoadPlayers().Count(hero => hero.FellIn == 0 || hero.FellIn > lord.FellIn);

        bool HasHeroes(PvpCampType camp) => battle.GetCamp(camp).GetCampRoadPlayers().Any(hero => !hero.IsDead());
    }

    /// <summary>A road on which only the others had somebody; null without one.</summary>
    private static int? OpenRoad(PvpBattleCampPlayerInfo own, PvpBattleCampPlayerInfo others)
    {
        var held = own.GetHeroInfoDic().Values.Select(hero => hero.RoadIndex).ToHashSet();
        return others.GetHeroInfoDic().Values.Select(hero => (int?)hero.RoadIndex).Where(road => !held.Contains(road!.Value)).Min();
    }

    /// <summary>Whoever fell first, and somebody further behind who can take a good deal more.</summary>
    private static (PvpDeeds Front, PvpDeeds Behind)? WeakestInFront(List<PvpDeeds> own)
    {
        if (own.Where(deeds => deeds.FellAfter is not null).MinBy(deeds => deeds.FellAfter) is not { } first)
            return null;
        var tougher = own.Where(deeds => PlaceOf(deeds) > PlaceOf(first) && deeds.Hero.FirstHp > first.Hero.FirstHp * Tougher);
        return tougher.MaxBy(deeds => deeds.Hero.FirstHp) is { } behind ? (first, behind) : null;
    }

    /// <summary>On the road, from 0 in front.</summary>
    private static int PlaceOf(PvpDeeds deeds) => deeds.Hero.Index % PvpBattleCampPlayerInfo.SlotsOnARoad;

    private static string NameOf(PvpDeeds deeds) => GameUtil.GetHeroName(deeds.Hero.CampHeroInfo.HeroId);

    private static float HealthLeft(PvpLogicCamp camp)
    {
        var units = camp.GetCampPlayers();
        return units.Sum(unit => unit.CurHp) / Math.Max(1, units.Sum(unit => unit.FirstHp));
    }
}
