/*
 * Lets the player pick a hero from a list and shows that hero's face-off beside the score and
 * title. DrawState fills it all from MirrorManager, and choosing a hero only changes heroId and
 * asks for another draw. The title last seen is kept here, so that a change can be announced once,
 * after the battle that brought it.
 */
namespace Sixways.Game.Trials;

/// <summary>The lake with the mirror: whoever is chosen stands before it, and the reflection waits inside.</summary>
public sealed class MirrorController : UIRootComponent
{
    private const string WND_PATH = "MirrorPanel";

    private UIEndlessList heroLess = null!;
    private Fact myScore = null!;
    private Label myTitle = null!, nextTitle = null!;
    private Sprite myTitleIcon = null!;
    private MirrorBattleController faceOff = null!;
    /// <summary>
    /// Set at opening, so that a title the player already holds is not announced as new.
    /// </summary>
    private MirrorTrialTitleEntity? titleBefore;
    /// <summary>
    /// Zero means that no hero is chosen, and the next draw takes the first of the list.
    /// </summary>
    private int heroId;

    private static MirrorManager Mirror => MirrorManager.Instance;

    [Function(WndType.Mirror)]
    private static void Create() => Create<MirrorController>(WND_PATH).titleBefore = Mirror.GetCurrTrialTitleInfo();

    public override void OnResume()
    {
        base.OnResume();
        Stale();
    }

    /// <summary>After a battle others may be ready, so the first is chosen anew.</summary>
    public override void RecoveryUI()
    {
        base.RecoveryUI();
        heroId = 0;
        heroLess.ToStart();
    }

    protected override void DrawState()
    {
        var heroes = Mirror.Heroes();
        // Heroes puts those ready for their next mission in front, so the default is one who can
        // fight, if there is any. The list must not be empty.
        if (heroId == 0)
            heroId = heroes[0].Id;
        heroLess.Show(heroes, (HeroItemCtrl icon, HeroEntity hero) =>
        {
            icon.Init(hero.Id);
            icon.SetIconState(HeroManager.Instance.IsOwnHero(hero.Id));
            icon.SetBackFun(_ => Select(hero.Id));
            icon.SetSelect(hero.Id == heroId);
            icon.Red = Mirror.IsFullBattle(hero.Id);
        });
        // The id comes from the hero table or from a press on one of its icons, so its row is
        // there.
        faceOff.SetInfo(HeroManager.Instance.GetHeroConfigById(heroId)!);
        ShowTitle();
    }

    private void ShowTitle()
    {
        var title = Mirror.GetCurrTrialTitleInfo();
        (myScore.Value, myTitle.Text) = ($"{Mirror.myScore:N0}", title is null ? "" : LanguageTool.GetText(title.Name));
        myTitleIcon.SpriteName = MirrorManager.BadgeOf(title);
        // Takes the first row above the score, so the table must run upwards. With titles from
        // 100, 500 and 1000, a score of 600 names the one at 1000; past the last the label is
        // empty.
        nextTitle.Text = Mirror.GetTitleList().FirstOrDefault(row => row.Score > Mirror.myScore) is { } next
            ? LanguageTool.GetText("mirror_next_title", LanguageTool.GetText(next.Name), next.Score)
            : "";
        // The server knows it before the player has seen the battle.
        if (title == titleBefore || BattleManager.Instance.IsUnderWay)
            return;
        // The tip compares the gains of two titles, so the very first title is taken over without
        // one.
        if (title is not null && titleBefore is not null)
            GrowShowTipsCtr.CreateByAttr($"{LanguageTool.GetText("mirror_duan_up")} {myTitle.Text}",
                titleBefore.ExtraProps, title.ExtraProps);
        // Reached only when no battle is under way; until then the difference remains and a later
        // draw announces it.
        titleBefore = title;
    }

    private void Select(int hero)
    {
        heroId = hero;
        Stale();
    }

    private void OnEmbattle() => TeamEmbattleController.Create(PvpPlayId.Mirror, null, false);

    private void OnTitles() => MirrorTitleController.Create();

    private void OnRank() => RankPanelCtrl.Create(RankType.MirrorRank);
}
