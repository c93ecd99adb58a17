namespace Sixways.Rules;

/// <summary>
/// Computes one battle between two camps as a whole, before anything of it is shown. The same document gives the same battle everywhere and
/// every time. In each round a team of one camp meets a team of the other, in logic frames of a fifth of a second.
/// </summary>
public sealed partial class PvpBattleManager
{
    private readonly WQRandom random;
    private readonly PvpLogicCamp attackCamp, defendCamp;
    private readonly List<PvpRoundFrame> queue = [];
    private bool isGameOver;
    private bool hasALordFallen;
    private float roundTime;
    private float totalTime;

    public PvpBattleManager(PvpBattleInfo info, PvpTables tables, PvpField field)
    {
        (Info, Tables, Field) = (info, tables, field);
        Play = info.BattleFunctionEntity ?? throw new ArgumentException($"There is no play {info.ID}.");
        random = new WQRandom(unchecked((ulong)info.BattleSeed));
        (attackCamp, defendCamp) = (new(this, PvpCampType.Attack), new(this, PvpCampType.Defend));
        Buffs = new(this);
    }

    public PvpBattleInfo Info { get; }

    public PvpBattleFunctionEntity Play { get; }

    public PvpTables Tables { get; }

    public PvpField Field { get; }

    public PvpBuffManager Buffs { get; }

    public PvpAngerInitAllotManager Anger { get; } = new();

    public PvpDamageTotals Damage { get; } = new();

    /// <summary>Writes down what happens. Costs nothing while it is not set.</summary>
    public PvpTrace? Trace { get; set; }

    /// <summary>Hears a line for every number that is drawn, behind that of its logic frame.</summary>
    public Action<string>? DrawTrace
    {
        set => random.Trace = value == null ? null : line => value($"{Index}{line}");
    }

    /// <summary>Set while the battle is shown: health is then no longer held below its maximum.</summary>
    public bool IsPlay { get; set; }

    /// <summary>Everything that happened, an entry for each tick of a replay.</summary>
    public IReadOnlyList<PvpRoundFrame> RoundQueue => queue;

    /// <summary>Whether the attackers have won the last round and, at the end, the battle.</summary>
    public bool IsAttackWin { get; private set; }

    /// <summary>The number of the next logic frame. It counts on over all rounds.</summary>
    public int Index { get; private set; } = 1;

    /// <summary>The numbers drawn so far.</summary>
    public int Draws { get; private set; }

    public PvpLogicCamp GetAttackCamp() => attackCamp;

    public PvpLogicCamp GetDefendCamp() => defendCamp;

    public PvpLogicCamp GetCamp(PvpCampType camp) => camp == PvpCampType.Attack ? attackCamp : defendCamp;

    public PvpLogicCamp GetEnemyCamp(PvpCampType camp) => camp == PvpCampType.Attack ? defendCamp : attackCamp;

    /// <summary>How long the battle took, in whole seconds.</summary>
    public int GetTaskTime() => (int)totalTime;

    /// <summary>Whether the play lets this camp field its lord.</summary>
    public bool IsCurCampBossIn(PvpCampType camp) => (EnterMainHero)Play.EnterMainhero switch
    {
        EnterMainHero.MineInEnemyIn => camp != PvpCampType.None,
        EnterMainHero.MineInEnemyOut => camp == PvpCampType.Attack,
        EnterMainHero.MineOutEnemyIn => camp == PvpCampType.Defend,
        _ => false,
    };

    /// <summary>A number from 0 to below 1.</summary>
    internal float NextChance()
    {
        Draws++;
        var drawn = (float)random.NextDouble();
        Trace?.Draw(drawn);
        return drawn;
    }

    /// <summary>A number from 0 to below <paramref name="n"/>.</summary>
    internal int NextInt(int n)
    {
        Draws++;
        var drawn = random.NextInt(n);
        Trace?.Draw(drawn, n);
        return drawn;
    }

    /// <summary>So many of the units at random, in the order drawn. When there are fewer, they all come without a draw.</summary>
    internal List<PvpPlayerBase> Draw(List<PvpPlayerBase> units, int count)
    {
        if (units.Count < count)
            return units;
        var drawn = new List<PvpPlayerBase>();
        while (drawn.Count < count)
        {
            var place = NextInt(units.Count);
            drawn.Add(units[place]);
            units.RemoveAt(place);
        }
        return drawn;
    }

    /// <summary>The round is over after this frame. Of several such calls the last decides.</summary>
    internal void EndRound(bool isAttackWin) => (isGameOver, IsAttackWin) = (true, isAttackWin);

    /// <summary>Only the first fall of a lord in the whole battle names a winner; later ones just end their round.</summary>
    internal void LordHasFallen(PvpCampType camp, bool isOver)
    {
        if (!hasALordFallen)
            (hasALordFallen, IsAttackWin) = (true, camp == PvpCampType.Defend);
        isGameOver |= isOver;
    }

    private void NextFrame()
    {
        AddWaveUnit();
        var attackFrames = attackCamp.InitFrame();
        var defendFrames = defendCamp.InitFrame();
        Buffs.OnUpdate(Field.FrameTime);
        queue.Add(new() { Index = Index++, AttackFrameList = attackFrames, DefendFrameList = defendFrames });
        if (roundTime >= Info.TimeOut)
            EndRound(isAttackWin: false);
        roundTime += Field.FrameTime;
    }
}
