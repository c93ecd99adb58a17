using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>Plays a computed battle, one entry of its queue with each tick.</summary>
public sealed class PvpViewBattleManager
{
    private const int CheeringTicks = 9;
    private const float SecondsBetweenRockets = 0.18f, RocketsReach = 5, SecondsToLeave = 0.3f;

    private static readonly string[] Fireworks = ["gold", "red", "water", "gold", "leaf", "violet"];

    private readonly PvpScheduler scheduler;
    private readonly Queue<PvpRoundFrame> roundQueue = [];
    private readonly PvpActionCamp attackCamp, defendCamp;
    private bool isShowResult, isDecided;
    private int cheered;
    private float curUseTime;

    public PvpViewBattleManager(PvpScheduler scheduler) =>
        (this.scheduler, attackCamp, defendCamp, Light) = (scheduler, new(this), new(this), new(scheduler.Field));

    /// <summary>The replay waits, as for the heads of the two teams that meet.</summary>
    public bool GameStop { get; set; }

    /// <summary>For the skill editor: gives an entry for each further tick, in place of the battle's end.</summary>
    public Func<PvpRoundFrame>? Next { get; set; }

    /// <summary>The logic frame that is shown.</summary>
    public int FrameIndex { get; private set; }

    /// <summary>How often somebody has come onto the field, or gone back to his start for the next round.</summary>
    public int Arrivals { get; private set; }

    /// <summary>The camp that has its moment after the last blow; null before.</summary>
    public PvpActionCamp? Winners =>
        cheered == 0 ? null : GetActionCamp(scheduler.Battle.IsAttackWin ? PvpCampType.Attack : PvpCampType.Defend);

    public PvpHurtManager Hurts { get; } = new();

    public PvpSpotlight Light { get; }

    public IEnumerable<PvpActionPlayer> Players => attackCamp.Players.Concat(defendCamp.Players);

    public PvpActionCamp GetActionCamp(PvpCampType camp) => camp == PvpCampType.Defend ? defendCamp : attackCamp;

    /// <summary>Whoever shows that unit now.</summary>
    public PvpActionPlayer? GetPlayer(PvpPlayerBase unit) => GetActionCamp(unit.CampType).GetPlayerById(unit.UUID);

    public void RePlay(IEnumerable<PvpRoundFrame> queue)
    {
        Clear();
        foreach (var entry in queue)
            roundQueue.Enqueue(entry);
        (isShowResult, isDecided, GameStop, curUseTime, FrameIndex, cheered) = (false, false, false, 0, 0, 0);
    }

    public void OnUpdate()
    {
        if (GameStop)
            return;
        SkipEmptyField();
        if (!roundQueue.TryDequeue(out var entry) && (entry = Next?.Invoke()) is null)
        {
            // The last blows land first, and the winners have a moment of their own.
            if (!Hurts.IsIdle)
                return;
            if (cheered++ == 0)
                Cheer();
            if (cheered > CheeringTicks)
                ShowResult();
            return;
        }
        FrameIndex = Math.Max(FrameIndex, entry.Index);
        entry.ActionFrameList.ForEach(Perform);
        attackCamp.OnAction(entry.AttackFrameList);
        defendCamp.OnAction(entry.DefendFrameList);
        // Whoever falls has been struck before one's eyes, whichever camp acts first.
        attackCamp.Settle();
        defendCamp.Settle();
        curUseTime += scheduler.Battle.Field.FrameTime;
        WQMsgDispatcher.FireMsg(SceneEvent.UPDATE_LEFT_TIME, curUseTime);
    }

    /// <summary>Goes on after an introduction.</summary>
    public void Begin()
    {
        GameStop = false;
        foreach (var player in Players)
        {
            if (player is { IsLord: true, IsDead: false })
                player.Ctrl?.Command();
        }
    }

    /// <summary>
    /// Skips what is left, blows and shots that are under way as well: they would go on behind the result, and their numbers in a replay.
    /// </summary>
    public void OnEndGame()
    {
        roundQueue.Clear();
        Hurts.Clear();
        HarmValueWnd.TakeAway();
        GameStop = true;
        ShowResult();
    }

    /// <summary>Takes everybody and everything under way off the field.</summary>
    public void Clear()
    {
        roundQueue.Clear();
        Light.Clear();
        Hurts.Clear();
        attackCamp.Clear();
        defendCamp.Clear();
    }

    internal void Play(PvpActionPlayer player, PvpBattleFrame frame)
    {
        switch (frame)
        {
            case PvpSkillFrame cast:
                player.SetAnger(cast.AttackerAnger);
                var struck = StruckBy(cast).ToList();
                var isLit = cast.IsStrokesSkill() && Light.TryShow(player, cast.Entity, struck);
                Hurts.Add(new PvpCast(this, player, cast, isLit));
                if (isLit)
                    PvpBattleController.Instance?.Call(player, cast.SkillId, struck);
                break;
            case PvpMoveFrame step when !player.IsDead:
                player.Ctrl?.WalkTo(step.TargetPos, scheduler.Battle.Field.FrameTime);
                break;
            case PvpNoneFrame when !player.IsDead:
                player.Ctrl?.Stand();
                break;
        }
    }

    /// <summary>The pictures and numbers of buffs come with the hit of the cast that gave them.</summary>
    internal void PlayBuff(PvpActionPlayer player, PvpBuffFrame frame)
    {
        var (effect, row) = (frame.FrameEffect, HeroManager.Instance.GetBuffConfigById(frame.BuffId));
        var giver = SkillManager.Instance.GetSkillLevelConfig(frame.SkillId, 1);
        var withHit = giver is null ? 0 : giver.SkillReleaseTime + giver.DamageCount.ElementAtOrDefault(effect.DamageIndex);
        if (effect.IsEffect && player.Ctrl is { } ctrl && ViewManager.Instance.GetEffectEntityById(row?.BuffEffect ?? 0) is { } picture)
        {
            if (effect.IsEnd)
                ctrl.Worn.TakeOff(picture, effect.Buff);
            else if (!player.IsDead)
                ctrl.Worn.PutOn(picture, effect.Buff, row!, withHit);
        }
        if (effect.SkillActionType is PvpSkillActionType.Dizzy or PvpSkillActionType.MotionLess or PvpSkillActionType.Hid)
            player.Ctrl?.SetState(effect.SkillActionType, effect.Buff, !effect.IsEnd);
        else if (effect is { AttributeType: AttributeType.MaxHp, SkillActionType: PvpSkillActionType.None })
            player.Refill(effect.CurHp);
        else if (effect.Value != 0 || effect.SkillActionType is PvpSkillActionType.Miss or PvpSkillActionType.ResistSkillHarm)
        {
            var isWithHit = row is { Duration: 0 } || effect.SkillActionType == PvpSkillActionType.CureHp;
            Hurts.Add(player, effect, isWithHit ? withHit : effect.DelayShowTime);
        }
    }

    /// <summary>The fall that decides the battle is seen slowly, and only that: others may fall with a lord.</summary>
    internal void OnFall(PvpActionPlayer player)
    {
        if (isDecided || !(player.IsLord || GetActionCamp(player.Player.CampType).IsBeaten)
            || roundQueue.Any(entry => entry.ActionFrameList.Count > 0))
            return;
        isDecided = true;
        scheduler.ShowLastBlow(player);
    }

    /// <summary>Without lords, a round in which the last two fall together goes on until its time is up, with nothing to see.</summary>
    private void SkipEmptyField()
    {
        while (attackCamp is { IsBeaten: true, Players.Count: > 0 } && defendCamp is { IsBeaten: true, Players.Count: > 0 } && Hurts.IsIdle
            && roundQueue.TryPeek(out var entry) && entry.ActionFrameList.Count == 0)
            roundQueue.Dequeue();
    }

    private IEnumerable<PvpActionPlayer> StruckBy(PvpSkillFrame cast) =>
        cast.DamagePlayerInfoList.Select(result => GetPlayer(result.Player)).OfType<PvpActionPlayer>();

    private void Perform(PvpRoundFrameAction action)
    {
        var camp = GetActionCamp(action.CampType);
        switch (action.FrameActionState)
        {
            case PvpFrameActionState.AddModel:
                Arrivals++;
                foreach (var unit in UnitsOf(action))
                    camp.Add(unit);
                break;
            case PvpFrameActionState.DeleteModel:
                foreach (var unit in UnitsOf(action))
                    camp.Remove(unit);
                break;
            case PvpFrameActionState.ResetModelPosition:
                Arrivals++;
                foreach (var unit in action.PlayerList)
                    camp.ResetPosition(unit);
                break;
            case PvpFrameActionState.ShowBeforeBattleCampInfo:
                Pause(SceneEvent.SHOW_BEFORE_BATTLE_CAMP);
                break;
            case PvpFrameActionState.ShowBattleCampInfo:
                // Its own tick is none of the battle.
                curUseTime = -scheduler.Battle.Field.FrameTime;
                Pause(SceneEvent.SHOW_BATTLE_CAMP_PLAYER, action.AttackPlayerInfo!, action.DefendPlayerInfo!);
                break;
            case PvpFrameActionState.ShowKillTip:
                WQMsgDispatcher.FireMsg(SceneEvent.SHOW_KILL_TIP, action.AttackShowTipInfo!, action.DefendShowTipInfo!);
                break;
        }
    }

    private static IEnumerable<PvpPlayerBase> UnitsOf(PvpRoundFrameAction action) =>
        action.Lord is null ? action.PlayerList : action.PlayerList.Prepend(action.Lord);

    /// <summary>The battle's screen lets the replay go on; without it nobody would.</summary>
    private void Pause(string message, params object[] arguments)
    {
        GameStop = PvpBattleController.Instance is not null;
        WQMsgDispatcher.FireMsg(message, arguments);
    }

    private void Cheer()
    {
        var standing = Players.Where(player => !player.IsDead && player.Ctrl is not null)
            .ToLookup(Winners!.Players.Contains, player => player.Ctrl!);
        var winners = standing[true].ToList();
        Hurts.Clear();
        winners.ForEach(winner => winner.Rejoice());
        foreach (var loser in standing[false])
            loser.Grieve();
        var middle = winners.Where(winner => !winner.Player.IsLord).Select(winner => winner.Transform.Position.X)
            .DefaultIfEmpty().Average();
        foreach (var (place, rocket) in Fireworks.Index())
            scheduler.After(place * SecondsBetweenRockets, () => Send(rocket, place, middle), TimeKind.Game);
    }

    /// <summary>A rocket behind the winners.</summary>
    private static void Send(string tone, int place, float middle)
    {
        var across = Math.Clamp(middle, -RocketsReach, RocketsReach) + RocketsReach * (place * 2 % 5 / 2f - 1);
        CalculateManager.LoadEntity($"Effect/fx/burst_{tone}", new Vector3(across, 2 + place % 3, 5))?.Lasts(1);
    }

    private void ShowResult()
    {
        if (isShowResult)
            return;
        isShowResult = true;
        // Nobody shines through the winner's picture.
        Dissolve.Begin(SecondsToLeave);
        foreach (var player in Players)
            player.Ctrl?.Object.Active = false;
        scheduler.OnShowResult();
    }
}
