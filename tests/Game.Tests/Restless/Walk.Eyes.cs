using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Restless;

// What he sees, and what he complains of.
public sealed partial class Walk
{
    private const int LongestLineUp = 120, MomentsOfAnEnding = 55, SpentCounter = 35, Trifle = 5;

    /// <summary>What ends the game or the session. He knows shorter ways to do so.</summary>
    private static readonly string[] WaysOut = ["gameSetPart/quitBtn", "backLoginBtn"];

    /// <summary>The server alone knows whether a typed name is free or a code is good.</summary>
    private static readonly int[] AnswersToTyping =
    [
        Refused.BadName, Refused.NameTaken, Refused.BadGuildName, Refused.GuildNameTaken, Refused.NoSuchGiftCode, Refused.NoSuchInviteCode
    ];

    /// <summary>They are about other people's teams, and these come and go.</summary>
    private static readonly int[] CallsOnTeams =
        [NetProtocol.TEAM_LOAD, NetProtocol.TEAM_ROOM_JOIN, NetProtocol.TEAM_ROOM_FAST_JOIN, NetProtocol.TEAM_INVITATION_OPERATOR];

    /// <summary>An altar leaves it to the server to count what a draw takes.</summary>
    private static readonly int[] Draws = [NetProtocol.ON_CALL_ALTAR, NetProtocol.ON_MAKE_ALTAR, NetProtocol.ON_ARITFACT_ALTAR];

    /// <summary>Places at the edge of a box, for those that something covers in the middle.</summary>
    private static readonly Vector3[] Places =
    [
        default, new(-.4f, 0, 0), new(.4f, 0, 0), new(0, -.4f, 0), new(0, .4f, 0), new(-.4f, .4f, 0), new(.4f, -.4f, 0)
    ];

    /// <summary>How far apart two colours are that an eye can tell.</summary>
    private const float LeastSeen = .05f;

    /// <summary>Where there is no graphics card, moving water is painted bit by bit, and may be as many frames old.</summary>
    private const int FramesOfWater = 18;

    /// <summary>The pixels at which he looks.</summary>
    private static readonly List<(int X, int Y)> Raster =
        [.. from x in Enumerable.Range(0, Screen.Width / 8) from y in Enumerable.Range(0, Screen.Height / 8) select (8 * x, 8 * y)];

    private readonly List<string> refusals = [];

    /// <summary>What he has pressed since he last looked at prices, what stood around it, and the diamonds spent until then.</summary>
    private readonly List<string> pressed = [], prices = [];
    private long diamondsSpent, diamondsOwned;
    private bool wasAsked;

    /// <summary>Requests that were refused because somebody was quicker, or the hour over. The screen knows it by the next line.</summary>
    private readonly HashSet<string> excused = [], excusedBefore = [];

    /// <summary>How often in a row the window has shown something else than the screens.</summary>
    private int timesWrong;

    /// <summary>In this line: what he has asked of it before the answer came is refused.</summary>
    private bool hasLeftGuild;

    /// <summary>When this line began. A captain may end his team while somebody speaks in it.</summary>
    private bool hadTeam;

    /// <summary>What was open when time jumped: a boss, a trial or a team's chapter may have closed behind it.</summary>
    private List<UIComponent> dated = [];

    /// <summary>What a hand can reach now.</summary>
    public static List<Way> Ways() =>
    [
        .. from top in SceneObject.Tops
           from box in top.All<HitBox>()
           where box.ActiveAndEnabled && !WaysOut.Any(box.Object.Path.EndsWith)
           where box.Object.Get<ClickListener>() != null || box.Object.Get<Input>() != null
           let point = Reach(box)
           where point != null
           select new Way(box.Object, point.Value),
    ];

    private static Vector2? Reach(HitBox box)
    {
        foreach (var place in Places)
        {
            var point = Interface.ToScreen(box.Transform.ToWorld(box.Centre + place * box.Size).AsVector2());
            if (Screen.Whole.Contains(point) && Interface.At(point) == box.Object)
                return point;
        }
        return null;
    }

    private void LookRound()
    {
        Check(game.App.Errors.Count == 0, () => string.Join('\n', game.App.Errors));
        var serverErrors = game.Server.Log.Where(line => line.Contains(" failed: ")).ToList();
        Check(serverErrors.Count == 0, () => $"In the server's log: {string.Join('\n', serverErrors)}");
        Check(refusals.Count == 0, () => string.Join('\n', refusals));
        var scenes = SVSceneManager.GetInstance();
        Check(scenes.IsLoadingScene() || scenes.IsBattleScene() || UIManager.Find<MainCtrl>() != null, () => "He stands outside the game.");
        foreach (var label in SceneObject.Tops.SelectMany(top => top.All<Label>()).Where(label => label.ActiveAndEnabled))
            Check(!NoText().IsMatch(label.Shown), () => $"{label.Object.Path} says '{label.Shown}'.");
        if (HasNoWay && !isSlow)
        {
            // Whoever was quick still waits for an answer, and a page that has just opened takes no press yet.
            game.AwaitReplies();
            for (var moments = 0; moments < LongLook && HasNoWay; moments++)
                game.App.Step(1, Moment);
        }
        Check(!HasNoWay || isSlow, () => $"Nothing can be pressed on {Top}.");
        if (!IsInTown || isSlow)
            return;
        Check(Clock.Scale == 1 && FightWnd.Instance is null && Camera.Main is null, () => "A battle has left something in town.");
        // The server may just have had news that are still on their way.
        if (WrongInTheBag() != "")
            game.Ask(NetProtocol.HEART);
        var wrong = WrongInTheBag();
        Check(wrong == "", () => $"The bag shows {wrong}.");
    }

    /// <summary>
    /// By now the window shows the screens as they are, but for a word that somebody has just said. Time stands still meanwhile, and a
    /// battle's frame comes with the one after it. On a busy machine a frame may just wait for its pictures; a window that has stopped
    /// is wrong at the next line, too.
    /// </summary>
    private void LookAtWindow()
    {
        var (seen, due) = Views(frames: 2);
        if (Differ(seen, due))
            (seen, due) = Views(FramesOfWater);
        timesWrong = Differ(seen, due) ? timesWrong + 1 : 0;
        if (timesWrong < 2)
            return;
        foreach (var (name, picture) in new[] { ("seen", seen), ("due", due) })
            File.WriteAllBytes(Path.Combine(Find.Folder, $"{name}.png"), picture.Png());
        throw new ComplaintException($"The window still shows another picture than that of {Top}: see both in {Find.Folder}.");
    }

    private (Texture Seen, Texture Due) Views(int frames)
    {
        game.App.Step(frames, 0);
        return (game.Player.Window(), game.Player.Look(0));
    }

    private static bool Differ(Texture seen, Texture due) => Raster.Count(point =>
        Vector4.Distance(seen.At(point.X, point.Y).Vector, due.At(point.X, point.Y).Vector) > LeastSeen) >= Raster.Count / 100;

    /// <summary>
    /// Diamonds are not taken unasked: a question comes first, and names what it costs, or the button that has led to it does. A button
    /// that shows its price needs no question.
    /// </summary>
    private void NotePrices(Way? way)
    {
        var question = Top is { isWithMask: true } ? Top : null;
        (wasAsked, diamondsOwned) = (question is not null || way?.Target.Get<PriceButton>() is not null, Owned());
        // It may be about something else, once the button before it has named the price.
        if (question is null)
            prices.Clear();
        prices.AddRange((question?.Object ?? way?.Target.Parent)?.All<Label>().Where(label => label.ActiveAndEnabled)
            .Select(label => label.Shown) ?? []);
        pressed.Add(way?.Path ?? "");
    }

    private void CheckPrice()
    {
        var (before, now) = (diamondsSpent, DiamondsSpent());
        diamondsSpent = now;
        var paid = now - before;
        // Whoever asks how many names the price of one.
        Check(paid <= Trifle || pressed.Count != 1 || pressed[0].StartsWith("ComNumPanel")
                || prices.Exists(text => Separator().Replace(text, "").Contains($"{paid}")),
            () => $"{pressed[0]} took {paid} diamonds, and named no price: {string.Join(" | ", prices)}");
        // A wheel or a gift may give back more than it takes.
        Check(paid <= 0 || pressed.Count != 1 || wasAsked || Owned() >= diamondsOwned || AsksOnce().IsMatch(pressed[0]),
            () => $"{pressed[0]} took {paid} diamonds, and did not ask.");
        pressed.Clear();
    }

    private static long Owned() => KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);

    private static long DiamondsSpent() => TaskManager.Instance.GetAchieveTaskInfoOfTaskId(SpentCounter).operateValue;

    /// <summary>A fight and the change to another scene go on by themselves.</summary>
    private static bool HasNoWay =>
        FightWnd.Instance is null && !IsWatching && !SVSceneManager.GetInstance().IsLoadingScene() && Ways().Count == 0;

    /// <summary>Every number of the bag is the server's.</summary>
    private string WrongInTheBag() => string.Join("; ",
        from item in game.Server.Running.Read(player => player[LocalServer.Inventory.Items])
        let shown = KnapsackManager.Instance.GetItemNum(item.GetInt("type"))
        where shown != item.GetLong("num")
        select $"{shown} of {item.GetInt("type")}, and the server says {item.GetLong("num")}");

    /// <summary>What is counted on the top screen. In town others talk and events go by.</summary>
    private static Dictionary<string, string> Numbers() => (Top is MainCtrl ? null : Top)?.Object.All<Label>()
        .Where(label => label.ActiveAndEnabled && label.Shown.Any(char.IsDigit) && !GoesBy().IsMatch(label.Object.Path))
        .GroupBy(label => label.Object.Path).ToDictionary(labels => labels.Key, labels => labels.First().Shown) ?? [];

    /// <summary>
    /// The server tells all that it holds of him, as to one who has lost his connection. What stands on any screen must stay as it is: a
    /// number that changes had been counted by the client alone.
    /// </summary>
    private void Recount()
    {
        isIdle = IsFighting;
        if (isIdle)
            return;
        // A wheel that turns tells its news when it stands.
        game.App.Step(MomentsOfAnEnding, Moment);
        if (IsAnythingEnding)
            game.App.Step(MomentsOfAnEnding, Moment);
        // Whatever any command would tell him, such as a new day. News of a payment comes before the second answer at the latest.
        game.Console("help");
        game.Console("help");
        var goingOn = WhatGoesOn();
        Settle();
        var before = Texts();
        game.App.Step(MomentsAfterALine, Moment);
        // Some go by without anybody's doing.
        var lasting = before.Intersect(Texts()).Where(text => !Duration().IsMatch(text.Value) && !GoesBy().IsMatch(text.Key))
            .ToDictionary();
        game.Console("retell");
        Settle();
        var now = Texts();
        var wrong = lasting.Where(text => now.GetValueOrDefault(text.Key, text.Value) != text.Value)
            .Select(text => $"{text.Key} showed '{text.Value}', and shows '{now[text.Key]}' now that the server has told all again.")
            .ToList();
        // Somebody may just have come by, and the news of it with the answer.
        Check(wrong.Count == 0 || IsFighting || WhatGoesOn() != goingOn, () => string.Join('\n', wrong));
    }

    /// <summary>A fight's numbers are its own.</summary>
    private static bool IsFighting => FightWnd.Instance is not null || IsWatching;

    /// <summary>
    /// It changes with whatever happens without the player: his stamina, which grows back, and when each of the server's alarms comes next.
    /// Others talk all the time.
    /// </summary>
    private string WhatGoesOn() => game.Server.Running.Read(player => string.Join(' ',
        [$"{KnapsackManager.Instance.GetItemNum(KnapsackType.Power)}", .. player.Turn.Shared("alarms").Members
            .Where(alarm => !Chatter().IsMatch(alarm.Key)).Select(alarm => $"{alarm.Key} {alarm.Value}")]));

    /// <summary>Then the words beside a clock change by themselves.</summary>
    private static bool IsAnythingEnding => SceneObject.Tops.SelectMany(top => top.All<Label>())
        .Any(label => label.ActiveAndEnabled && LastSeconds().IsMatch(label.Shown));

    /// <summary>Of what lies below the topmost page nothing is seen, and it is drawn anew only when it is.</summary>
    private static Dictionary<string, string> Texts()
    {
        var page = UIManager.GetInstance().TopPage;
        return SceneObject.Tops.SelectMany(top => top.All<Label>())
            .Where(label => label.ActiveAndEnabled && label.Object.Layer == Layers.UI
                && !(ScreenOf(label.Object) is { } screen && screen.GetDepth() < page?.GetDepth()))
            .GroupBy(label => label.Object.Path).ToDictionary(labels => labels.Key, labels => labels.First().Shown);
    }

    private static UIComponent? ScreenOf(SceneObject? part) => part == null ? null : ScreenOf(part.Parent) ?? part.Get<UIComponent>();

    private void NoteThatTimePasses()
    {
        dated = [.. UIManager.GetInstance().GetUIAnchor().All<UIComponent>().Where(screen => screen is not MainCtrl)];
        excused.Clear();
        excusedBefore.Clear();
    }

    /// <summary>He was here when the line-up began.</summary>
    private bool HasBossJustLeft =>
        game.Server.Running.Read(player => player.Now - new LocalServer.WorldBossHours(player.Turn).LastEnd) < LongestLineUp;

    private static bool HasTeam => TeamChapterManager.Instance.GetMyTeamInfo() != null;

    private bool HasDawdled =>
        dated.Exists(screen => screen.Alive() && !screen.IsClosed) || HasTeam || IsDayYoung;

    /// <summary>Midnight has closed what he was about to begin.</summary>
    private bool IsDayYoung => game.Server.Running.Read(player => player.Now - player.Turn.StartOfDay(player.Now)) < LongestLineUp;

    private void OnReply(object[] arguments)
    {
        replied?.Invoke();
        replied = null;
        if (arguments is not [int code, JsonValue reply])
            return;
        var status = reply[NetStatus.SC].GetInt();
        hasLeftGuild |= code == NetProtocol.ON_SOCIETY_WITHDRAW && status == 0;
        if (status != 0 && !IsToBeExpected(code, status))
            refusals.Add($"The server refuses command {code} with {status}: {ErrorStatus.GetText(status)}");
    }

    private bool IsToBeExpected(int code, int refusal) => refusal switch
    {
        Refused.NoGuild => hasLeftGuild,
        Refused.TeamGone => CallsOnTeams.Contains(code) || (hadTeam && !HasTeam),
        Refused.NotEnoughCoins or Refused.NotEnoughDiamonds => Draws.Contains(code),
        // The server counts the points of forging.
        Refused.NotEnoughItems => code == NetProtocol.ON_ARTIFACT_STRENGTH,
        // The server gifts leave it to the server who owns a luxury edition.
        Refused.NotOwned => code == NetProtocol.ON_GET_WAR_TOKEN_WELFARE_REWARD,
        // One that he has opened himself is empty, too.
        Refused.MineChestEmpty => Requests(code) is var chests && !chests.SkipLast(1).Contains(chests[^1]),
        Refused.BossAway => (HasDawdled || HasBossJustLeft) && IsNew(code),
        Refused.NotOpen or Refused.CloisterClosed => HasDawdled && IsNew(code),
        _ => AnswersToTyping.Contains(refusal) || (StatusCode.OthersWereQuicker.Contains(refusal) && IsNew(code)),
    };

    /// <summary>Within a line it may be refused again: it was asked again before the first answer came.</summary>
    private bool IsNew(int code)
    {
        var request = Requests(code)[^1];
        excused.Add(request);
        return !excusedBefore.Contains(request);
    }

    private List<string> Requests(int code) => game.Server.Faults.Heard(code).ConvertAll(request => request.ToJson());

    private static void Check(bool holds, Func<string> complaint)
    {
        if (!holds)
            throw new ComplaintException(complaint());
    }

    /// <summary>A key without its text, or a text whose places are not filled.</summary>
    [GeneratedRegex(@"^[a-z]+[a-z0-9]*(_[a-z0-9]+)+$|\{\d\}")]
    private static partial Regex NoText();

    /// <summary>What changes on a screen without the player, or lasts for a moment only.</summary>
    [GeneratedRegex("""
        time$ | hangUp | stamina | bar/10010 | OnlineReward.*progress   # runs on, or grows back
        | WeakTip | MessageTopTips | NewCombatWnd       # a tip, a banner, a gain of power
        | chat | MsgDM | MsgBroadcast                   # others talk
        | MailPanel/(list|letter)                       # a new letter pushes the others down
        | (rank|board).*/rows | winners | takers | gathered | Recommend | ArenaPanel/enemies
        | friendBtn | FriendWnd.*lineStatus | TeamInvitation
        | MyTeamPanel/(seat|bonus|chapter) | ArrayPanel/table/(player|time|placing/(plan|listArea/sword))
        | SocietyHallPanel/(members|information) | SocietyStoryPanel/bossPanel/(hpBar|boss(Name|Level)|rewards|Tip/ranking)
        | SocietyWareHouseCtrl/(Window/endLessList|dataItemDescCtrl/(heldLab|best))
        | SocietyWarPanel/front/(row|myRank) | SocietyWarLastHurtPanel/frame/(grid|myRank)
        | MinePanel/(showGrid|news|point) | MineInfoPanel/DialogFrame/Well/(head|nameLab|societyLab|swordLab) | MineEnemyPanel
        | WorldBossPanel/(hpBar|WorldBossHurtFeed|battleTime/overBtn|boxPart/boxLog)
        """, RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex GoesBy();

    [GeneratedRegex("^(Conversations|Talk|Announcements|TeamMates|WorldBossLife)[.]")]
    private static partial Regex Chatter();

    /// <summary>Less than <see cref="MomentsOfAnEnding"/>.</summary>
    [GeneratedRegex(@"\b00:0[0-4]\b(?!:)")]
    private static partial Regex LastSeconds();

    /// <summary>What stands between the figures of a number.</summary>
    [GeneratedRegex(@"(?<=\d),(?=\d)")]
    private static partial Regex Separator();

    /// <summary>Whoever has agreed once, or has written down what he wants, is asked no more.</summary>
    [GeneratedRegex(@"^CallAltar|^SocietyCreateWnd|/buyPointBtn$")]
    private static partial Regex AsksOnce();

    [GeneratedRegex(@"\d:\d\d|\d ?(s|sec|min|m|h|d|day|hour|minute|second)s?\b|^Just now$")]
    private static partial Regex Duration();
}
