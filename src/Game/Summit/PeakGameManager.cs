namespace Sixways.Game.Summit;

/// <summary>The summit season as the server runs it: its step, and what one may do in it just now.</summary>
public sealed class PeakGameManager : FeatureManager<PeakGameManager>
{
    private const int OneBracket = 63;

    public PeakGameState gameState { get; private set; }

    /// <summary>The step whose matches one may bet on.</summary>
    public PeakGameState betStatus { get; private set; }

    /// <summary>The server second at which the score match ends.</summary>
    public long nextStateTime { get; private set; } = -1;

    public int groupBattleCount { get; private set; }

    /// <summary>The player wants no more reminders that no team is hidden.</summary>
    public bool isTipNoHide { get; set; }

    public bool IsKnockout => gameState is > PeakGameState.ScoreGame and < PeakGameState.Cancel;

    public bool HasMasterGroup => groupBattleCount > OneBracket;

    /// <summary>Whether this step's matches can be bet on at this hour.</summary>
    public bool TakesBets => betStatus == gameState && Checkime(GlobalConfig.Instance.summitBetTimeRange);

    /// <summary>The server second at which the next matches begin, and bets end; during the matches, when those end.</summary>
    public long NextChange
    {
        get
        {
            var hours = Tables.Load<GameConfigBattleTotalFunction>().Root.First(row => row.Id == PvpPlayId.OutGame).UnlockTime;
            var tonight = betStatus == gameState ? ServerClock.Calendar.StartToday(hours) : ServerClock.Calendar.EndToday(hours);
            return tonight > ServerClock.Now ? tonight : tonight + ServerCalendar.Day;
        }
    }

    public override void Clear() =>
        (gameState, betStatus, nextStateTime, groupBattleCount, isTipNoHide) = (PeakGameState.NoGame, PeakGameState.NoGame, -1, 0, false);

    /// <summary>Whether the server's clock stands in a daily window such as "10:00-20:00". A text without one holds always.</summary>
    public bool Checkime(string range) => ServerClock.Calendar.IsWithin(range);

    /// <summary>The open screens of the former step close by themselves.</summary>
    [Reads("summitBattleInfo")]
    [SyncMessage(SyncMessageType.PeakGameState)]
    public void SetState(JsonValue data)
    {
        if (data.IsNull())
            return;
        var before = gameState;
        gameState = (PeakGameState)data.GetInt("processStatus", (int)gameState);
        betStatus = (PeakGameState)data.GetInt("betStatus", (int)betStatus);
        nextStateTime = data.GetLong("scoreMatchEndTime", nextStateTime);
        groupBattleCount = data.GetInt("groupBattleCount", groupBattleCount);
        if (gameState == before)
            return;
        OutGameManager.Instance.Forget();
        if (UIManager.Find<SummitScreen>() != null)
            WeakTipCtrl.CreateTip("summit_goes_on");
        WQMsgDispatcher.FireMsg(SceneEvent.PEAK_GAME_STATE);
    }
}
