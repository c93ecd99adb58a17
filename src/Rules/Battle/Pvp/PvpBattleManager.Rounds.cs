/*
 * Plays the battle round by round and decides when it ends. OnStart ranks the two teams, has
 * AddRole put them on the field, runs NextFrame until a frame ends the round, then books the
 * result in CloseRound and asks IsDecided whether to go on. The rounds share IsAttackWin, which
 * holds the last winner until IsDecided or OnStart settles the battle, and the team counters,
 * which tell ChangeTeams whom to field next. All that a replay shows of these changes goes through
 * Enqueue into the same queue as the logic frames, so the order of calls is the order of display.
 */
namespace Sixways.Rules;

// From round to round: who comes, who stays, and when the battle is decided.
public sealed partial class PvpBattleManager
{
    /// <summary>
    /// Each is both the place of the camp's next team in its list and the number of its teams used
    /// up. CloseRound advances them before AddCamp reads them again.
    /// </summary>
    private int attackCount, defendCount;
    private int attackWinCount, defendWinCount;
    /// <summary>
    /// Units of the wave that have come in this round; AddRole sets it back, so a wave starts over
    /// with each round.
    /// </summary>
    private int waveUnits;
    private PvpBattleCampPlayerInfo attackTeam = null!, defendTeam = null!;

    private IReadOnlyList<PvpBattleCampPlayerInfo> AttackTeams => Info.GetCampInfoList(PvpCampType.Attack);

    private IReadOnlyList<PvpBattleCampPlayerInfo> DefendTeams => Info.GetCampInfoList(PvpCampType.Defend);

    private PvpBattleType BattleType => (PvpBattleType)Play.BattleType;

    /// <summary>Only the loser of a round is replaced.</summary>
    private bool KeepsWinner => (SaveHpWay)Play.SaveHpWay == SaveHpWay.SaveHp;

    private bool HasTips => (PvpPlayNum)Play.PlayNum is PvpPlayNum.MxMWheelBattle or PvpPlayNum.MMSocietyBattle;

    /// <summary>Computes the battle, once.</summary>
    public void OnStart()
    {
        // KillNum lives on the teams, so counts left there would add to those of CloseRound and
        // mislead IsWonBy.
        foreach (var team in AttackTeams.Concat(DefendTeams))
            team.KillNum = 0;
        do
        {
            if (attackCount >= AttackTeams.Count || defendCount >= DefendTeams.Count)
            {
                // A camp has run out of teams before it was beaten. The one that still has some wins; if neither has, the defender.
                IsAttackWin = attackCount < AttackTeams.Count;
                break;
            }
            Trace?.Round(AttackTeams[attackCount], DefendTeams[defendCount]);
            // Units take their first rage from this when they are made.
            Anger.SortBySkillRate(AttackTeams[attackCount], DefendTeams[defendCount]);
            AddRole();
            while (!isGameOver)
                NextFrame();
            CloseRound();
        }
        while (!IsDecided());
        // Rounded up before GetTaskTime casts it, so 61.2 seconds count as 62.
        totalTime = MathF.Ceiling(totalTime);
        // Must follow the last change of winner, health, draws and frame number, since the check
        // value takes them all in.
        Seal();
        Trace?.End();
    }

    /// <summary>False while units of a wave are still to come.</summary>
    public bool IsCurWaveAllLoad() => BattleType != PvpBattleType.PveWave || waveUnits >= (defendTeam.BattleWaveInfo?.TotalNum ?? 0);

    /// <summary>How many teams of a camp are left, with the one on the field.</summary>
    public int GetLeftPlayerNum(PvpCampType camp) => camp switch
    {
        PvpCampType.Attack => AttackTeams.Count - (attackTeam?.Index ?? 0),
        PvpCampType.Defend => DefendTeams.Count - (defendTeam?.Index ?? 0),
        _ => 0,
    };

    private void AddRole()
    {
        waveUnits = 0;
        // Empty only before the first round, as each round leaves entries behind.
        if (queue.Count == 0)
        {
            if (HasTips)
                Announce(new(PvpFrameActionState.ShowBeforeBattleCampInfo));
            AddCamp(attackCamp);
            AddCamp(defendCamp);
        }
        else
        {
            if (HasTips)
            {
                // Must run before ChangeTeams: until AddCamp overwrites them, both fields still
                // name the teams of the last round.
                var (winner, loser) = IsAttackWin ? (attackTeam, defendTeam) : (defendTeam, attackTeam);
                Announce(new(PvpFrameActionState.ShowKillTip) { AttackShowTipInfo = new(winner), DefendShowTipInfo = new(loser) });
            }
            // Left set, it would keep OnStart from computing a single frame of the new round.
            isGameOver = false;
            Enqueue(ChangeTeams());
        }
        Announce(new(PvpFrameActionState.ShowBattleCampInfo) { AttackPlayerInfo = attackTeam, DefendPlayerInfo = defendTeam });
    }

    /// <summary>What is shown of the change comes after the entries of the new teams.</summary>
    private List<PvpRoundFrameAction> ChangeTeams()
    {
        var actions = new List<PvpRoundFrameAction>();
        if (!KeepsWinner)
        {
            if ((SaveHpWay)Play.SaveHpWay == SaveHpWay.NotSaveHp)
            {
                Replace(attackCamp);
                Replace(defendCamp);
            }
        }
        else if (IsAttackWin)
        {
            Reset(attackCamp);
            Replace(defendCamp);
        }
        else
        {
            // The defending team stays, since its counter did not move. A wave is cleared instead,
            // and AddWaveUnit brings its units in anew.
            if (BattleType is PvpBattleType.Pvp or PvpBattleType.PvpLineup)
                Reset(defendCamp);
            else if (BattleType == PvpBattleType.PveWave)
                Remove(defendCamp);
            Replace(attackCamp);
        }
        return actions;

        void Reset(PvpLogicCamp camp)
        {
            camp.ResetAllCampHero();
            actions.Add(ActionOf(PvpFrameActionState.ResetModelPosition, camp));
        }

        void Remove(PvpLogicCamp camp)
        {
            // Taken before Clear, while the camp still holds the units that the entry must name.
            actions.Add(ActionOf(PvpFrameActionState.DeleteModel, camp));
            camp.Clear();
        }

        void Replace(PvpLogicCamp camp)
        {
            Remove(camp);
            AddCamp(camp);
        }
    }

    /// <summary>
    /// The units are copied into a new list, so later changes to the camp do not reach the queued
    /// entry.
    /// </summary>
    private static PvpRoundFrameAction ActionOf(PvpFrameActionState state, PvpLogicCamp camp) =>
        new(state) { CampType = camp.CampType, PlayerList = [.. camp.GetCampRoadPlayers()], Lord = camp.Lord };

    private void AddCamp(PvpLogicCamp camp)
    {
        // Needs a counter below the number of teams, which OnStart checks before each round.
        var team = camp == attackCamp ? attackTeam = AttackTeams[attackCount] : defendTeam = DefendTeams[defendCount];
        // The team is set all the same, because AddWaveUnit takes the wave and its hero from it.
        if (camp == defendCamp && BattleType == PvpBattleType.PveWave)
            return;
        AddCampLord(camp, team);
        foreach (var hero in team.GetHeroInfoDic().Values)
            Add(camp, new PvpLogicPlayer(this, hero, camp.CampType, team.IsSpecialRoad, team.Index));
        if (team.GetHeroInfoDic().Count > 0)
            Announce(new(PvpFrameActionState.AddModel) { CampType = camp.CampType, PlayerList = [.. camp.GetCampRoadPlayers()] });
    }

    private void AddCampLord(PvpLogicCamp camp, PvpBattleCampPlayerInfo team)
    {
        if (!IsCurCampBossIn(camp.CampType) || team.CampMainHeroInfo is null)
        {
            // An entry without actions still takes its tick, so the replay is equally long with or
            // without a lord.
            Enqueue([]);
            return;
        }
        var lord = new PvpLogicLord(this, team.CampMainHeroInfo, camp.CampType, team.Index);
        camp.Add(lord);
        Trace?.Add(lord);
        Announce(new(PvpFrameActionState.AddModel) { CampType = camp.CampType, Lord = lord });
    }

    /// <summary>The first unit comes at once, each further one when the round has lasted as many intervals as units have come.</summary>
    private void AddWaveUnit()
    {
        // With an interval of 2 seconds, units come at 0, 2 and 4. NextFrame calls this before the
        // camps make their frames, so a unit is present in the frame it arrives in.
        if (BattleType != PvpBattleType.PveWave || defendTeam is not { BattleWaveInfo: { } wave, WaveCampHeroInfo: { } hero }
            || waveUnits >= wave.TotalNum || (roundTime != 0 && roundTime < waveUnits * wave.IntervalTime))
            return;
        var unit = new PvpLogicPlayer(this, hero, PvpCampType.Defend, defendTeam.IsSpecialRoad, defendTeam.Index);
        Add(defendCamp, unit);
        waveUnits++;
        Announce(new(PvpFrameActionState.AddModel) { CampType = PvpCampType.Defend, PlayerList = [unit] });
    }

    private void Add(PvpLogicCamp camp, PvpLogicPlayer hero)
    {
        camp.Add(hero);
        Trace?.Add(hero);
    }

    private void Announce(PvpRoundFrameAction action) => Enqueue([action]);

    private void Enqueue(List<PvpRoundFrameAction> actions)
    {
        Trace?.Entry(actions);
        queue.Add(new() { ActionFrameList = actions });
    }

    private void CloseRound()
    {
        Trace?.Over();
        // Both camps are still full here, so a winner who stays on also enters the next round
        // without buffs.
        Buffs.Clear(attackCamp.GetCampPlayers().Concat(defendCamp.GetCampPlayers()));
        (totalTime, roundTime) = (totalTime + roundTime, 0);
        (IsAttackWin ? attackTeam : defendTeam).KillNum++;
        if (IsAttackWin)
            attackWinCount++;
        else
            defendWinCount++;
        // Has to happen before ChangeTeams clears a camp and its units are gone.
        foreach (var hero in attackCamp.GetCampRoadPlayers().Concat(defendCamp.GetCampRoadPlayers()))
            Damage.Add(hero, hero.TakeUnbookedDamage());
        // If the winner stays, only the loser's counter moves: after a first victory of the
        // attackers the counters stand at 0 and 1.
        if (!KeepsWinner || !IsAttackWin)
            attackCount++;
        if (!KeepsWinner || IsAttackWin)
            defendCount++;
    }

    private bool IsDecided()
    {
        if (attackCount >= AttackTeams.Count && !IsAttackWin)
            return true;
        var hasBeatenAll = defendCount >= DefendTeams.Count && IsAttackWin;
        switch (BattleType)
        {
            // More than half of the camp's teams must have won: of 5, 3 wins suffice (3 > 2), but
            // 2 do not (2 > 3 fails).
            case PvpBattleType.PvpBO when attackWinCount > AttackTeams.Count - attackWinCount:
                return IsAttackWin = true;
            case PvpBattleType.PvpBO when defendWinCount > DefendTeams.Count - defendWinCount:
                IsAttackWin = false;
                return true;
            case PvpBattleType.Pvp or PvpBattleType.PvpLineup or PvpBattleType.PveWave:
                return hasBeatenAll;
            case PvpBattleType.PvpAllWin:
                // Decided by the first victory of the defender, who need not be out of teams.
                IsAttackWin &= hasBeatenAll || defendWinCount == 0;
                return hasBeatenAll || defendWinCount > 0;
            // Play goes on until OnStart finds a camp without a next team and names the winner
            // there.
            default:
                return false;
        }
    }
}
