/*
 * Presses the buttons of the cheat panel one by one and gathers what goes wrong, both errors of
 * the app and refusals by the server. Open comes before each press and brings the panel back from
 * wherever the last button led, with its fields filled in. The complaints are compared only at the
 * end, so one run names all the buttons that failed.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Tools;

/// <summary>A developer fills in every field of the cupboard and presses one thing after the other.</summary>
public sealed class WholeCupboardTests : IDisposable
{
    private static readonly string[] WaysOut = ["logoutBtn", "closeBtn"];

    private readonly TestGame game = new TestGame().Enter(advanced: true);

    [Fact]
    public void NothingInItIsRefusedOrBreaks()
    {
        var (pressed, complaints) = ("", new List<string>());
        // Replies arrive later than the press, so the handler reads the shared variable pressed to
        // name the button. Any status but 0 counts as a refusal; arguments of another shape are
        // ignored.
        WQMsgDispatcher.RegisterMsg(NetEvent.RESPONSE_EVENT, arguments =>
        {
            if (arguments is [int code, JsonValue reply] && reply.GetInt(NetStatus.SC) is var status and not 0)
                complaints.Add($"{pressed}: the server refuses {code} with {status}.");
        });
        game.Change(FoundGuild);
        Open();
        // The names are taken once, before a press can change the panel. Except also drops
        // repeated names.
        var buttons = UIManager.Find<CheatCtrl>()!.Object.All<Button>().Select(button => button.Object.Name).Except(WaysOut).ToList();
        foreach (var button in buttons)
        {
            pressed = button;
            Open();
            game.Press($"CheatPanel/{button}");
            game.AwaitScene();
            game.App.Step(10, 0.1f);
            complaints.AddRange(game.App.Errors.Select(error => $"{button}: {error}"));
            // Cleared so that an error is not blamed on the next button as well.
            game.App.Errors.Clear();
        }
        Assert.Equal([], complaints);
        Assert.True(buttons.Count > 30);
    }

    public void Dispose() => game.Dispose();

    private static void FoundGuild(LocalServer.Player player) =>
        Membership.Enter(LocalServer.Guild.Found(player.Turn, "lunch", new() { ["name"] = "Late Lunch", ["lord"] = player.Id }),
            player, SocietyDuty.Lord);

    /// <summary>
    /// Two of the ids come from the first row of their tables, so they exist whatever the tables
    /// hold.
    /// </summary>
    private static Dictionary<string, string> Entries() => new()
    {
        ["idInput"] = "10001",
        ["numInput"] = "5",
        ["mainHeroExpInput"] = "50",
        ["maxSQInput"] = $"{Tables.Load<GameConfigArtifact>().Root[0].Id}",
        ["dropInput"] = $"{Tables.Load<GameConfigDrop>().Root[0].Id}",
        ["storyInput"] = "110202",
        ["storyLevelInput"] = "1",
        ["mainLineInput"] = "5",
        ["passGuideInput"] = "20",
        ["gotoGuideInput"] = "10",
        ["resetGuideInput"] = "10",
        ["jumpStarBattlefieldInput"] = "1=2",
        ["timeTempleLvInput"] = "3",
        ["heroExperimentInput"] = "3",
        ["endlessLvInput"] = "2",
        ["betStateInput"] = "3",
    };

    /// <summary>What a button has opened is closed again; a battle has taken the cupboard along.</summary>
    private void Open()
    {
        // A battle has to be left for the main scene first. If the panel is still there, closing
        // what lies above it is enough and the typed texts are kept; only a new panel is filled
        // in.
        if (SVSceneManager.GetInstance().IsBattleScene())
            MainScene.Load();
        game.AwaitScene();
        if (UIManager.Find<CheatCtrl>() is not null)
        {
            game.CloseDownTo<CheatCtrl>();
            return;
        }
        CheatCtrl.Create();
        game.Settle();
        foreach (var (field, text) in Entries())
            game.Player.Type($"CheatPanel/{field}", text);
    }
}
