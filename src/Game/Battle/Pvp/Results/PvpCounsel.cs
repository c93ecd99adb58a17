using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>Why a battle was lost, as its course shows it, and what would help.</summary>
public static class PvpCounsel
{
    /// <summary>So much stronger teams win however one stands; so much tougher heroes belong in front.</summary>
    private const float TooStrong = 1.3f, Tougher = 1.25f;

    /// <summary>The share of the winners' health up to which it was a near thing.</summary>
    private const float NearlyBeaten = 0.35f;

    /// <summary>What keeps a lord alive, the best first.</summary>
    private static readonly List<AttributeType?> Guards = [AttributeType.MaxHp, AttributeType.Defence];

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
            var last = PvpDeeds.LastFrameOf(battle);
            if (battle.GetCamp(own).Lord is { FellIn: > 0 } && HeroesLeftAfter(last) is var standing
                && standing * 2 >= battle.GetCamp(own).GetCampRoadPlayers().Count)
            {
                var seconds = PvpDeeds.Told(last * battle.Field.FrameTime);
                return LanguageTool.GetText("camp_lose_lord", seconds, standing, HelpForALord(team, rivals));
            }
            if (!team.IsShared && WeakestInFront(PvpDeeds.Of(battle, own)) is var (front, behind))
                return LanguageTool.GetText("camp_lose_front", NameOf(front), PvpDeeds.Told(front.FellAfter!.Value), NameOf(behind));
        }
        var left = HealthLeft(battle.GetCamp(other));
        if (left < NearlyBeaten && battle.GetLeftPlayerNum(other) == 1)
            return LanguageTool.GetText("camp_lose_close", $"{Math.Max(1, left * 100):0}");
        if (battle.Info.GetCampInfoList(other) is [_, _, ..] teams && teams.MaxBy(team => team.KillNum) is { KillNum: > 1 } champion)
            return LanguageTool.GetText("camp_lose_champion", PvpTeamFace.Of(champion).Name, champion.KillNum);
        return PvpDeeds.Of(battle, other) is [{ Dealt: > 0 } striker, ..]
            ? LanguageTool.GetText("camp_lose_striker", NameOf(striker), $"{striker.Dealt:N0}")
            : LanguageTool.GetText("camp_lose_advice");

        int HeroesLeftAfter(int frame) =>
            battle.GetCamp(own).GetCampRoadPlayers().Count(hero => hero.FellIn == 0 || hero.FellIn > frame);

        bool HasHeroes(PvpCampType camp) => battle.GetCamp(camp).GetCampRoadPlayers().Any(hero => !hero.IsDead());
    }

    /// <summary>
    /// What would help him most: the levels that the other lord has and he has not, then a talent that he can learn at once, and else
    /// heroes who need less time.
    /// </summary>
    private static string HelpForALord(PvpBattleCampPlayerInfo own, PvpBattleCampPlayerInfo others)
    {
        // Several players' heroes follow the lord of one of them.
        if (own.GpId != PlayerInfo.Instance.GpId)
            return LanguageTool.GetText("camp_lord_heroes");
        if (own.CampMainHeroInfo?.Level < others.CampMainHeroInfo?.Level)
            return LanguageTool.GetText("camp_lord_level", PlayerManager.Instance.GetMainHeroTitle());
        var talents = PlayerManager.Instance;
        var guards = talents.GetPlayerTalentLevelDic().Where(talent => talents.CanUpgradeMainHeroTalent(talent.Key))
            .Select(talent => (Id: talent.Key, Use: Guards.IndexOf(talent.Value.Values.First().AddBattleProp.FirstOrDefault()?.Attr)))
            .Where(talent => talent.Use >= 0).OrderBy(talent => talent.Use).ToList();
        return guards is [var best, ..]
            ? LanguageTool.GetText("camp_lord_talent", LanguageTool.GetText($"talent_skill_{best.Id}"))
            : LanguageTool.GetText("camp_lord_heroes");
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
