/*
 * Plays random but repeatable moves against a full game and checks after each one that the battle
 * is still consistent. The constructor enters an advanced game; the theory seeds the dice, then
 * loops: enter a battle if none is on, draw a move, let the scene settle, check. Moves guard
 * themselves and do nothing when the state does not suit them. Each move is noted in a shared
 * list, whose end goes into any complaint. After the last move the battle is quit and must leave
 * nothing behind.
 */
using static Sixways.Game.Tests.Support.BattleDriver;

namespace Sixways.Game.Tests.Battle;

/// <summary>
/// A player who presses, drags, aims and strikes keys at random, from battle to battle of every mode. RESTLESS=20 tries more.
/// </summary>
public sealed class BattlePlayerTests : IDisposable
{
    private const int UsualMoves = 400, LongMoves = 2000, UsualPlayers = 2, TrialSeconds = 60;

    /// <summary>A row of each mode, as the console's "battle" takes it.</summary>
    private static readonly (string Kind, int Key)[] LaterBattles =
    [
        ("guildboss", 1), ("wildboss", 1), ("worldboss", 1), ("purgatory", 110303), ("star", 101), ("chaos", 100101), ("trial", 1),
        ("cloister", 1), ("checkpoint", 1), ("herotrial", 1),
    ];

    private readonly TestGame game = new();
    private readonly BattleDriver battle;
    private readonly List<string> done = [];
    /// <summary>
    /// Set from the seed when the theory starts, together with Chance.Seed; draw from it alone in
    /// the moves, or a failing seed cannot be replayed.
    /// </summary>
    private Random dice = null!;
    private Queue<(string Kind, int Key)> battles = [];

    public BattlePlayerTests()
    {
        battle = new(game.Enter(advanced: true, "pass 3 10", "give 10010 900"));
        Lasting<Main>.Instance.Enabled = true;
    }

    public static TheoryData<int> Players => Seeds.Usually(UsualPlayers);

    private BattleManager State => battle.State;

    private TestPlayer Player => game.Player;

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingHeDoesBreaksOrHoldsABattle(int seed)
    {
        (dice, Chance.Seed) = (new(seed), seed);
        // Repeated entries are weights: pressing, aiming and waiting each come up twice in ten
        // draws, the others once.
        Action[] moves = [PressSomething, PressSomething, DragAHero, Aim, Aim, Wait, Wait, Hurry, StrikeEscape, LoseTheLine];
        for (var move = 0; move < (Seeds.AreMany ? LongMoves : UsualMoves); move++)
        {
            if (!State.IsOnBattle)
                EnterAnother();
            var next = OneOf(moves);
            done.Add(next.Method.Name);
            next();
            game.AwaitScene();
            CheckTheBattle();
        }
        State.OnQuitGame();
        game.AwaitScene();
        game.Settle();
        // After quitting, time must run at its normal rate, with no fight window and no battle
        // camera left.
        Check(Clock.Scale == 1 && FightWnd.Instance is null && Camera.Main is null, "The battle has left something.");
    }

    private T OneOf<T>(IReadOnlyList<T> things) => things[dice.Next(things.Count)];

    private Vector2 Anywhere() => new(dice.Next(Screen.Width), dice.Next(Screen.Height));

    private static bool IsPassedBoss(StoryChapterWaveEntity wave) => wave.IsBoss != 0 && StoryManager.Instance.IsPassId(wave.Key);

    /// <summary>Every mode has its turn before one comes again, and the story comes between them.</summary>
    private void EnterAnother()
    {
        game.CloseDownTo<MainCtrl>();
        game.AwaitScene();
        if (battles.Count == 0)
            battles = new(LaterBattles.OrderBy(_ => dice.Next()));
        // One battle in three is a story boss that has already been passed; the others come from
        // the shuffled queue, which is refilled only when it is empty.
        if (dice.Next(3) == 0)
            battle.Enter(OneOf([.. StoryManager.Instance.Rows.Waves.Values.Where(IsPassedBoss).Select(wave => wave.Key)]));
        else
            battle.Open(PlanOf(battles.Dequeue()));
        done.Add($"ENTER {State.plan.Title}");
        ModeFights.AllowStarts(game);
        // The server may refuse a battle to which nobody has led it. He then plays with the line-up.
        if (dice.Next(4) == 0 || battle.Fill().Top is not FightWnd)
            return;
        Player.Click($"{Hud}/startBtn");
        if (battle.Top is ConfirmDlg)
            Player.Click("ConfirmDlgTwo/confirmBtn");
        game.AwaitReplies();
        // Three seconds in steps of a tenth, so that the next move meets a battle under way.
        game.App.Step(30, 0.1f);
    }

    /// <summary>
    /// Adds to the practice plan a title for the complaints and, for "herotrial" alone, 60 seconds
    /// for each hero owned; the other modes get an empty table.
    /// </summary>
    private static BattlePlan PlanOf((string Kind, int Key) row) => PracticeBattle.PlanOf(row.Kind, row.Key,
        PlayerInfo.Instance.Level)! with
    {
        Title = $"{row}",
        HeroSeconds = HeroManager.Instance.GetHeroInfoList().Where(_ => row.Kind == "herotrial")
            .ToDictionary(hero => hero.heroId, _ => TrialSeconds),
    };

    /// <summary>Windows that are not the battle's own are closed unused.</summary>
    private void PressSomething()
    {
        if (battle.Top is not { } top)
            return;
        // A ConfirmDlg is spared before the battle starts, so its buttons may be pressed then;
        // once the battle runs it is closed like any foreign window.
        if (top.GetType().Namespace != typeof(FightWnd).Namespace && (top is not ConfirmDlg || State.gameStart))
        {
            top.BackEnd();
            return;
        }
        if (top.Object.All<HitBox>() is not { Count: > 0 } boxes)
            return;
        var box = OneOf(boxes);
        done.Add($"{top.Object.Name}/{box.Object.Name}");
        Player.Click(Interface.ToScreen(box.Transform.ToWorld(box.Centre).AsVector2()));
    }

    private void DragAHero()
    {
        if (battle.Top is not FightWnd || GameMgr.Instance?.towerBottomDic.Count is not { } bases)
            return;
        // Start and end are drawn separately, and a base fills two of the four places, so half the
        // ends lie on one.
        Player.Drag(Somewhere(), Somewhere());

        Vector2 Somewhere() => OneOf([Anywhere(), InTheRow(), OnABase(), OnABase()]);
        Vector2 InTheRow() => Player.PointOf($"{Hud}/heroContainer") with { X = dice.Next(Screen.Width) };
        Vector2 OnABase() => PointOf(dice.Next(bases), height: 1);
    }

    private void Aim()
    {
        if (!State.GameStart() || battle.Top is not FightWnd || State.agentManager.agentHeroList is not { Count: > 0 } heroes)
            return;
        var caster = OneOf([.. heroes, .. State.agentManager.assistTowerHeroList]);
        // Anger from 0 to 149, so that some aims are tried with too little of it.
        caster.SetAnger(dice.Next(150), killEnemy: false);
        Player.Press(Aiming.PointOf(caster));
        // One thing happens between press and release: a move in two cases of five, else Escape, a
        // wait or a lost connection.
        OneOf<Action>([() => Player.MoveTo(Anywhere()), () => Player.MoveTo(Anywhere()), StrikeEscape, Wait, LoseTheLine])();
        Player.Release();
        game.App.Step();
    }

    private void Wait() => game.App.Step(dice.Next(1, 40), 0.05f);

    /// <summary>Brings the end nearer, either way.</summary>
    private void Hurry()
    {
        // Acts on one call in eight, so that most battles go on long enough for other moves.
        if (dice.Next(8) == 0 && !State.TimeStop())
            State.agentManager.DecideWith(dice.Next(2) * 50);
    }

    private void StrikeEscape()
    {
        Player.Strike(Key.Escape);
        game.App.Step(2);
    }

    private void LoseTheLine()
    {
        if (dice.Next(6) > 0)
            return;
        // The fault is set on the heartbeat, which is then asked for at once, so the line breaks
        // now and not at some later request.
        game.Server.Faults.HangUp(NetProtocol.HEART);
        game.Ask(NetProtocol.HEART);
    }

    private void CheckTheBattle()
    {
        Check(game.App.Errors.Count == 0, string.Join('\n', game.App.Errors));
        var isPaused = UIManager.Find<SettingWnd>() is { IsClosed: false } || UIManager.Find<NewBuffCardTipPanel>() is { IsClosed: false };
        // Outside a pause the clock must match the battle's own scale, which catches an aim that
        // has ended without setting time running again.
        Check(Clock.Scale == (isPaused ? 0 : State.timeScale), $"Time runs at {Clock.Scale}; paused: {isPaused}.");
        // The checks below hold only while heroes may be moved about.
        if (GameMgr.Instance is not { } builder || !State.canDragHero)
            return;
        // The assisting hero has no place in the line-up, so he is left out of the count.
        var heroes = State.agentManager.agentHeroList.FindAll(hero => hero != State.instacneAssistHero);
        Check(!builder.Field.Dimmed, "The field stays dark.");
        // The line-up is indexed by base and holds hero ids, with 0 for an empty base. [0, 5, 0]
        // therefore asks for exactly one hero, with id 5 on base 1.
        Check(heroes.Count == battle.LineUp.Count(id => id != 0) && heroes.TrueForAll(hero => battle.LineUp[hero.towerBottomId] == hero.id),
            "The line-up is not who stands there.");
        // While an action is running a hero may be away or hidden, so the places are compared only
        // when none is left.
        Check(State.ActionManager.Actions.Count > 0 || heroes.TrueForAll(hero => hero.ActiveSelf && hero.Position == hero.birthPos),
            "A hero has not come home.");
    }

    private void Check(bool holds, string complaint) =>
        Assert.True(holds, $"{complaint} In {State.plan.Title}, after {string.Join(", ", done.TakeLast(12))}");
}
