/*
 * Plays through the code panel as a player would: rules are learned from a grid, their points open
 * a skill, and a reset undoes both. TestGame runs the client and its server together, so a test
 * presses buttons by path and then reads the managers' singletons. Open shows the panel for the
 * first code, and LearnARule relies on that panel being on top and leaves it there. Disposing the
 * game ends each test.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Hero;

/// <summary>A code of honour: wished for, learned, felt, and given back.</summary>
public sealed class CodeTests : IDisposable
{
    private const int Joss = 70018, Ink = 64001, RightOfWay = 11;
    private const string Code = "DaduruCodeInfoPanel";

    private readonly TestGame game = new();

    private static DaduruCodeMgr Codes => DaduruCodeMgr.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void RulesOpenASkillThatMakesEveryHeroStrongerAndAResetReturnsWhatTheyCost()
    {
        game.Enter(true, "level 60", $"give {Ink} 50", "give 10003 9000000");
        // Taken before anything is learned, so the last check can demand the exact same values
        // after the reset.
        var (hits, ink, lessons) = (HitsOfJoss(), Count(Ink), Count(KnapsackType.HeroExp));
        DaduruCodeCtrl.Create();
        game.Press("DaduruCodePanel/code1/press");
        // The number of rules needed is not fixed: the loop goes on until the points reach the
        // CodePoint in the skill's row for star 0.
        while (Codes.TotalValue < Codes.Growth.Skills[(RightOfWay, 0)].CodePoint)
            LearnARule();
        game.Press($"{Code}/skill1/btn");
        game.Press("CodeActiveAndUpPanel/confirmBtn");
        Assert.Equal(0, Codes.StarOfSkill(1, RightOfWay));
        Assert.True(game.Server.Running.Read(player => LocalServer.Counters.Of(player, 45)) > 1);
        Assert.True(HitsOfJoss() > hits && Count(Ink) < ink);

        game.CloseDownTo<DaduruCodeInfoCtrl>();
        game.Press($"{Code}/resetBtn");
        game.Press("ConfirmDlgTwo/confirmBtn");
        Assert.Equal((hits, ink, lessons, 0), (HitsOfJoss(), Count(Ink), Count(KnapsackType.HeroExp), Codes.TotalValue));
    }

    [Fact]
    public void ACodeCanBeResetAgainOnceTheWaitIsOver()
    {
        game.Enter(true, "level 60", $"give {Ink} 50", "give 10003 9000000");
        Open();
        var reset = Interface.Find($"{Code}/resetBtn")!.Get<Button>()!;
        Assert.True(reset.Grey);
        LearnARule();
        Assert.False(reset.Grey);
        game.Press($"{Code}/resetBtn");
        game.Press("ConfirmDlgTwo/confirmBtn");
        // Something could be given back now, yet the button is grey because the first reset has
        // started the wait.
        LearnARule();
        Assert.True(reset.Grey);
        // One second past the wait. The steps then add 1.2 seconds, in which the open panel must
        // wake its button without a press.
        ServerClock.Sync(ServerClock.Now + GlobalConfig.Instance.resetDaduruCodeCdTime + 1);
        game.App.Step(12, .1f);
        Assert.False(reset.Grey);
    }

    [Fact]
    public void AWishIsStillThereAfterTheNextLogin()
    {
        game.Enter(true, "level 60");
        Open();
        game.Press($"{Code}/codeGrid/2/likeBtn");
        game.CloseDownTo<MainCtrl>();

        // Empties the client's own memory, so the wish can come back only with the loaded user
        // data.
        Codes.Clear();
        GameServerLogin.LoadUserData(null, _ => { });
        game.AwaitReplies();
        Open();
        game.Press($"{Code}/options/1/button");
        Assert.Equal(103, Assert.Single(Codes.Growth.Codes[1].Attrs, rule => Codes.GetLike(1, rule)));
        Assert.True(game.Player.Sees(LanguageTool.GetText(Codes.Growth.Rules[(103, 0)].Title)));
    }

    [Fact]
    public void ASkillWithoutARowAtItsStarIsLeftOut()
    {
        game.Enter(true, "level 60");
        // Taken out before the panel opens, because the items are counted as they were built from
        // the remaining rows.
        Codes.Growth.Skills.Remove((RightOfWay, CodeGrowth.Unknown));
        Open();
        Assert.Single(UIManager.Find<DaduruCodeInfoCtrl>()!.Object.All<DaduruCodeSkillItem>());
    }

    private void Open()
    {
        DaduruCodeInfoCtrl.Create(Codes.Growth.Codes[1]);
        game.Settle();
    }

    private void LearnARule()
    {
        game.Press($"{Code}/codeGrid/0/btn");
        game.CloseDownTo<DaduruCodeInfoCtrl>();
    }

    private static int Count(int item) => KnapsackManager.Instance.GetItemNum(item);

    private static float HitsOfJoss() => HeroManager.Instance.GetHeroInfoById(Joss)!.GetAttrValue(AttributeType.Hit);
}
