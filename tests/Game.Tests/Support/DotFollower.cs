namespace Sixways.Game.Tests.Support;

/// <summary>
/// A player who goes wherever a dot calls, takes there what is to be had, and follows further dots. Where that hasn't put the first one
/// out, he comes back and presses the golden buttons, too, but for those that cost diamonds.
/// </summary>
public sealed class DotFollower
{
    private const int MostPresses = 100, MostInVain = 2, MostTries = 6, MostNotches = 12, MostSteps = 4000;
    private const int SecondsOfABattle = 90, RemainingHp = 50;
    private const float Patience = 60;

    private readonly TestGame game;
    private readonly BattleDriver battle;
    private readonly Stack<string> open = [];
    private int changes;

    public DotFollower(TestGame game)
    {
        (this.game, battle) = (game, new(game));
        WQMsgDispatcher.RegisterMsg(NetEvent.RESPONSE_EVENT, OnReply);
    }

    /// <summary>What he has pressed, indented by how far he was from the town.</summary>
    public List<string> Way { get; } = [];

    public long DiamondsSpent { get; private set; }

    /// <summary>He has been led to a payment.</summary>
    public bool IsAskedForMoney { get; private set; }

    private static UIComponent Top => UIManager.GetInstance().PeakUIComponent()!;

    /// <summary>Goes home, and names the buttons that call there.</summary>
    public List<string> LookAtTown()
    {
        game.CloseDownTo<MainCtrl>();
        Top.OnResume();
        game.Settle();
        return [.. Lures.Dots(Top).Select(dot => Lures.OwnerOf(dot) is { } button ? NameOf(button) : dot.Object.Path).Distinct()];
    }

    public void Follow()
    {
        game.CloseDownTo<MainCtrl>();
        FollowOn(Top.Object.Name, isBold: false);
    }

    /// <param name="isBold">He presses the golden buttons, too.</param>
    private void FollowOn(string screen, bool isBold)
    {
        var (presses, vain, golden, chosen) = (new Dictionary<string, int>(), new Dictionary<string, int>(), new HashSet<string>(), "");
        open.Push(screen);
        while (IsOn(screen) && Choose() is { } button)
        {
            var (name, caption, before) = (NameOf(button), button.Get<Button>()?.Text, changes);
            presses[name] = presses.GetValueOrDefault(name) + 1;
            Note(name);
            Press(button, screen);
            while (!open.Contains(Top.Object.Name))
                Visit(Top, golden.Contains(name));
            if (changes != before)
            {
                vain.Remove(name);
                vain.Remove(chosen);
                chosen = "";
                continue;
            }
            // One that says something else now has taken a step towards it.
            if (chosen != "" && button.ActiveInTree && button.Get<Button>()?.Text != caption)
                continue;
            // Perhaps it has only chosen something, and a golden button does the rest.
            vain[name] = vain.GetValueOrDefault(name) + 1;
            golden.Add(name);
            chosen = chosen == "" ? name : "";
        }
        open.Pop();

        SceneObject? Choose() => Lures.On(Top)
            .Where(offer => (isBold || offer.Lure != Lure.Golden)
                && presses.GetValueOrDefault(NameOf(offer.Button)) < MostPresses
                && vain.GetValueOrDefault(NameOf(offer.Button)) < MostInVain)
            .OrderByDescending(offer => chosen != "" && offer.Lure == Lure.Golden)
            .ThenBy(offer => vain.GetValueOrDefault(NameOf(offer.Button))).ThenBy(offer => offer.Lure)
            .FirstOrDefault().Button;
    }

    private void Visit(UIComponent other, bool isBold)
    {
        var name = other.Object.Name;
        Note($"{name}:");
        IsAskedForMoney |= other is ConfirmDlg && game.Player.Sees(LanguageTool.GetText("payment_title"));
        if (other is FightWnd || PvpScheduler.Instance.Alive())
        {
            Fight();
            return;
        }
        if (other is MyTeamController)
            FightInTeams();
        else if (other is TeamEmbattleController)
            game.Press($"{name}/oneEmbattleBtn");
        // A dialog has one thing to press.
        FollowOn(name, isBold || other is TeamEmbattleController || other.Object.Below<TitleBar>() is null);
        Leave(name);
        if (!IsOn(name))
            return;
        // Some let nobody go who has chosen nothing.
        FollowOn(name, isBold: true);
        Leave(name);
        Assert.False(IsOn(name), $"{name} does not close, after\n{string.Join('\n', Way)}");
    }

    private void Leave(string screen)
    {
        for (var tries = 0; IsOn(screen) && tries < MostTries; tries++)
        {
            Top.GoBack();
            Wait();
            if (Top is ConfirmDlg)
                game.Press("ConfirmDlgTwo/confirmBtn");
        }
    }

    /// <summary>Unfolds the tray or turns to the tab in which the button lies.</summary>
    private void Press(SceneObject button, string screen)
    {
        if (button.Above<FoldingGroup>() is { IsOpen: false } tray)
        {
            game.Player.Click(tray.Object.Child("button")!);
            Wait();
        }
        for (var notches = 0; notches < MostNotches && !Lures.CanReach(button) && Lures.ListOf(button) is { } list; notches++)
        {
            var isBelow = button.Transform.Position.Y < list.Panel.Transform.Position.Y;
            game.Player.Wheel(list.Object.Path[(list.Object.Path.IndexOf('/') + 1)..], isBelow ? -1 : 1);
            game.App.Step(4, .1f);
        }
        if (IsOn(screen) && button.ActiveInTree && Lures.CanReach(button))
            game.Player.Click(button);
        Wait();
    }

    private void Wait()
    {
        game.AwaitReplies();
        game.AwaitScene();
        game.Settle();
    }

    private void Fight()
    {
        if (PvpScheduler.Instance.Alive())
        {
            new CampDriver(game).Watch();
            return;
        }
        battle.Fill();
        game.Settle();
        battle.Start();
        battle.State.agentManager.DecideWith(RemainingHp);
        game.App.Until(() => UIManager.Find<BattleEndWnd>() is { IsRevealed: true }, Patience);
        game.CloseDownTo<BattleEndWnd>();
        battle.Leave();
        // Others take longer.
        game.Console($"wait {SecondsOfABattle}");
        game.Ask(NetProtocol.HEART);
        Wait();
    }

    /// <summary>Rooms have tests of their own. Here the day's fights in them only count as fought.</summary>
    private void FightInTeams() => game.Change(player =>
    {
        player[new("arena3v3BattleCount", "0")] = player[new("arena5v5BattleCount", "0")] = player.Settings.teamArena3v3FreeCount;
        player[new("teamChapterAwardCountInfo", "[]")] = JsonValue.Array(player.Tables.Load<GameConfigTeamChapter>().Root
            .Where(row => row.Difficulty == 1).Select(row => new JsonValue { ["chapterId"] = row.Id, ["count"] = row.BattleCount }));
    });

    /// <summary>A saved line-up brings him nothing, however often he saves it.</summary>
    private void OnReply(object[] arguments)
    {
        if (arguments is not [int code, JsonValue reply])
            return;
        if (reply.BagChange(KnapsackType.Diamond) is var diamonds and < 0)
        {
            DiamondsSpent -= diamonds;
            Note($"! That has cost {-diamonds} diamonds.");
        }
        if (reply[NetStatus.SC].GetInt() is var status and not 0)
            Note($"! The server refuses command {code} with {status}: {ErrorStatus.GetText(status)}");
        else if (code != NetProtocol.TEAM_EMBATTLE_SAVE
            && reply.Notified(NetCall.ON_BAG_CHANGE).Count + reply.Notified(NetCall.ON_PLAYER_ADD).Count > 0)
            changes++;
    }

    private void Note(string step)
    {
        Way.Add(new string(' ', 2 * open.Count) + step);
        Assert.True(Way.Count < MostSteps, $"It never ends:\n{string.Join('\n', Way.TakeLast(40))}");
    }

    private static bool IsOn(string screen) => Top.Object.Name == screen;

    /// <summary>Its path on the screen. Events stand in copies of one icon.</summary>
    private static string NameOf(SceneObject button)
    {
        var path = string.Join('/', button.Path.Split('/').Skip(2));
        return button.Get<MenuButton>() is { } icon ? $"{path} \"{icon.Text}\"" : path;
    }
}
