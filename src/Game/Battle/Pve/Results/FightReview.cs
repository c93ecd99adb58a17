namespace Sixways.Game.Battle;

/// <summary>What a fight looks like afterwards, for the advice after a defeat and after a weak victory.</summary>
internal static class FightReview
{
    /// <summary>
    /// What the player has left undone, as the end of a text's key, and how often: empty milestones, or heroes whose skill was ready while
    /// most of those came past who have reached the lord. A single hero, or a few when one stray came, may just have become ready.
    /// </summary>
    public static (string Key, int Count)? Missed
    {
        get
        {
            var battle = BattleManager.Instance;
            if (GameMgr.Instance is null)
                return null;
            if (battle.plan.Rule is null && FightWnd.RoomForMore() is > 0 and var free)
                return ("empty", free);
            var heroes = battle.agentManager.agentHeroList.OfType<AgentHero>().ToList();
            var arrived = battle.agentManager.Arrived.Count;
            var uncast = heroes.Count(hero => arrived == 0 ? hero.CanUseSpecialSkill() : hero.LetPast > arrived / 2);
            return !battle.selfmotionBattle && (uncast > heroes.Count / 2 || (uncast > 1 && arrived > 1)) ? ("uncast", uncast) : null;
        }
    }
}
