using System.Runtime.CompilerServices;
using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>Why a battle was lost, as its course shows it, and what would have won it, as further fights show.</summary>
public static class PvpCounsel
{
    /// <summary>So much stronger teams win however one stands.</summary>
    private const float TooStrong = 1 + PvpHindsight.MostPower / 100f;

    /// <summary>Whoever wins so many of ten such fights has had bad luck.</summary>
    private const int Half = 5;

    /// <summary>The share of the winners' health up to which it was a near thing.</summary>
    private const float NearlyBeaten = 0.35f;

    /// <summary>What keeps a lord alive, the best first.</summary>
    private static readonly List<AttributeType?> Guards = [AttributeType.MaxHp, AttributeType.Defence];

    private static readonly string[] Roads = ["camp_lose_road_1", "camp_lose_road_2", "camp_lose_road_3"];

    private static readonly ConditionalWeakTable<PvpBattleManager, Task<PvpHindsight>> looks = [];

    /// <summary>Fights the battle again and again while the player watches it, so that the counsel is there when it ends.</summary>
    public static Task<PvpHindsight> LookBack(PvpBattleManager battle, PvpCampType own)
    {
        var rivals = battle.Info.GetCampInfoList(OtherThan(own));
        // Before a mirror, and among friends, nobody chooses where his heroes stand.
        var canPlace = battle.Info.GetCampInfoList(own) is [{ IsShared: false }] && rivals is [{ BattleWaveInfo: null }]
            && battle.Play.Id is not (PvpPlayId.Mirror or PvpPlayId.CompareNotes);
        return looks.GetValue(battle, battle => Task.Run(() => new PvpHindsight(battle, own, canPlace)));
    }

    /// <summary>Where somebody should have stood; null if that would not have won.</summary>
    public static PvpOtherPlace? BetterPlace(PvpBattleManager battle, PvpCampType own) =>
        battle.Info.PowerOf(OtherThan(own)) > battle.Info.PowerOf(own) * TooStrong ? null : LookBack(battle, own).Result.Better;

    public static string Tell(PvpOtherPlace place) => place.With == 0
        ? LanguageTool.GetText(Roads[place.Road - 1], GameUtil.GetHeroName(place.Hero))
        : LanguageTool.GetText("camp_lose_places", GameUtil.GetHeroName(place.Hero), GameUtil.GetHeroName(place.With), place.InTen);

    public static string For(PvpBattleManager battle, PvpCampType own)
    {
        var other = OtherThan(own);
        var (ownPower, power) = (battle.Info.PowerOf(own), battle.Info.PowerOf(other));
        if (power > ownPower * TooStrong)
            return LanguageTool.GetText("camp_lose_power", $"{power:N0}", $"{ownPower:N0}");
        var look = LookBack(battle, own).Result;
        if (look.Better is { } place)
            return Tell(place);
        if (battle.Info.GetCampInfoList(own) is [var team] && battle.Info.GetCampInfoList(other) is [{ BattleWaveInfo: null } rivals]
            && battle.GetCamp(own).Lord is { FellIn: > 0 } && PvpDeeds.LastFrameOf(battle) is var last
            && HeroesLeftAfter(last) is var standing && standing * 2 >= battle.GetCamp(own).GetCampRoadPlayers().Count)
        {
            return LanguageTool.GetText("camp_lose_lord", PvpDeeds.Told(last * battle.Field.FrameTime), standing,
                HelpForALord(team, rivals) ?? WhatWins(look));
        }
        return $"{Reason()} {WhatWins(look)}";

        string Reason()
        {
            // Attackers can lose to nobody's sword, which no picture shows.
            if (own == PvpCampType.Attack && battle.Info.GetCampInfoList(own).Count == 1 && battle.GetCamp(own).Lord?.IsDead() != true)
            {
                if (HasHeroes(own))
                    return LanguageTool.GetText("camp_lose_time");
                if (!HasHeroes(other))
                    return LanguageTool.GetText("camp_lose_nobody");
            }
            var left = HealthLeft(battle.GetCamp(other));
            if (left < NearlyBeaten && battle.GetLeftPlayerNum(other) == 1)
                return LanguageTool.GetText("camp_lose_close", $"{Math.Max(1, left * 100):0}");
            if (battle.Info.GetCampInfoList(other) is [_, _, ..] teams && teams.MaxBy(team => team.KillNum) is { KillNum: > 1 } champion)
                return LanguageTool.GetText("camp_lose_champion", PvpTeamFace.Of(champion).Name, champion.KillNum);
            return PvpDeeds.Of(battle, other) is [{ Dealt: > 0 } striker, ..]
                ? LanguageTool.GetText("camp_lose_striker", GameUtil.GetHeroName(striker.Hero.CampHeroInfo.HeroId))
                : LanguageTool.GetText("camp_lose_advice");
        }

        int HeroesLeftAfter(int frame) =>
            battle.GetCamp(own).GetCampRoadPlayers().Count(hero => hero.FellIn == 0 || hero.FellIn > frame);

        bool HasHeroes(PvpCampType camp) => battle.GetCamp(camp).GetCampRoadPlayers().Any(hero => !hero.IsDead());
    }

    /// <summary>
    /// What would help him most: the levels that the other lord has and he has not, then a talent that he can learn at once; null if
    /// there is neither.
    /// </summary>
    private static string? HelpForALord(PvpBattleCampPlayerInfo own, PvpBattleCampPlayerInfo others)
    {
        // Several players' heroes follow the lord of one of them.
        if (own.GpId != PlayerInfo.Instance.GpId)
            return null;
        if (own.CampMainHeroInfo?.Level < others.CampMainHeroInfo?.Level)
            return LanguageTool.GetText("camp_lord_level", PlayerManager.Instance.GetMainHeroTitle());
        var talents = PlayerManager.Instance;
        var guards = talents.GetPlayerTalentLevelDic().Where(talent => talents.CanUpgradeMainHeroTalent(talent.Key))
            .Select(talent => (Id: talent.Key, Use: Guards.IndexOf(talent.Value.Values.First().AddBattleProp.FirstOrDefault()?.Attr)))
            .Where(talent => talent.Use >= 0).OrderBy(talent => talent.Use).ToList();
        return guards is [var best, ..]
            ? LanguageTool.GetText("camp_lord_talent", LanguageTool.GetText($"talent_skill_{best.Id}"))
            : null;
    }

    private static PvpCampType OtherThan(PvpCampType camp) => camp == PvpCampType.Attack ? PvpCampType.Defend : PvpCampType.Attack;

    private static string WhatWins(PvpHindsight look) =>
        look.AsItWas >= Half ? LanguageTool.GetText("camp_lose_luck")
        : look.Power is { } more ? LanguageTool.GetText("camp_lose_more", more)
        : LanguageTool.GetText("camp_lose_grow", PvpHindsight.MostPower);

    private static float HealthLeft(PvpLogicCamp camp)
    {
        var units = camp.GetCampPlayers();
        return units.Sum(unit => unit.CurHp) / Math.Max(1, units.Sum(unit => unit.FirstHp));
    }
}
