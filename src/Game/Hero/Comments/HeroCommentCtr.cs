/*
 * Shows the comments on one hero, and lets the player write and like them. Init listens for the
 * two pushes and then asks for the board; OnBoard replaces the whole list, and OnComment changes
 * or adds a single comment. Posting and liking send commands and do not touch the list themselves.
 * OnDestroyed ends the listening that Init began.
 */
namespace Sixways.Game.Hero;

/// <summary>What everybody says about a hero.</summary>
public sealed class HeroCommentCtr : UIComponent
{
    private const string GUI_PATH = "HeroCommentPanel";

    /// <summary>
    /// Comments whose like is on its way. HeroManager knows only those that have been answered, so
    /// this closes the gap between click and reply.
    /// </summary>
    private readonly HashSet<string> liking = [];
    private Picture heroIcon = null!;
    private Sprite heroQuality = null!;
    private Label heroName = null!, memoLab = null!;
    private HeroRatings ratings = null!;
    private UIEndlessList commetLess = null!;
    private Field commetMsg = null!;
    private Button commetBtn = null!;
    private int heroId;
    private List<HeroCommentInfo> heroCommentList = [];

    public static HeroCommentCtr Create(int heroId)
    {
        var window = Create<HeroCommentCtr>(GUI_PATH);
        window.Init(heroId);
        return window;
    }

    /// <summary>Each comment can be liked once.</summary>
    public void Like(HeroCommentInfo comment)
    {
        // Add returns false if the uuid is already there, so a second click during the wait sends
        // nothing.
        if (HeroManager.Instance.IsCommentLike(comment.uuid) || !liking.Add(comment.uuid))
            return;
        // The last callback frees the uuid again, so that the like can be tried once more.
        new SocketIOCommand(NetProtocol.ON_HERO_CLICK_LIKE, _ => OnLiked(comment.uuid), _ => liking.Remove(comment.uuid))
        {
            ["heroId"] = heroId,
            ["id"] = comment.uuid,
        }.Send();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // These must match the calls in Init, or a push would still reach a window that is gone.
        NetReceiveManager.Instance.StopListening(NetCall.ON_HERO_COMMET_LOAD, OnBoard);
        NetReceiveManager.Instance.StopListening(NetCall.ON_HERO_COMMET_UPDATE, OnComment);
    }

    private void Init(int hero)
    {
        heroId = hero;
        heroName.Text = GameUtil.GetHeroName(hero);
        heroIcon.Load(GameUtil.GetHeroIcon(hero));
        if (HeroManager.Instance.GetHeroConfigById(hero) is { } row)
        {
            heroQuality.SpriteName = QualityLook.Of((int)row.Quality).LettersSprite;
            memoLab.Text = LanguageTool.GetText(row.Memo);
            ratings.Show(row);
        }
        // Listening comes before the request, so that the answer cannot arrive unheard.
        NetReceiveManager.Instance.Listen(NetCall.ON_HERO_COMMET_LOAD, OnBoard);
        NetReceiveManager.Instance.Listen(NetCall.ON_HERO_COMMET_UPDATE, OnComment);
        new SocketIOCommand(NetProtocol.ON_LOAD_HERO_COMMET_INFO) { ["heroId"] = heroId }.Send();
    }

    private void OnBoard(JsonValue item)
    {
        if (item[NetStatus.DATA].IsNull())
            return;
        heroCommentList = HeroCommentInfo.InOrder(item[NetStatus.DATA].Select(HeroCommentInfo.Of));
        Draw();
    }

    /// <summary>A comment that is known keeps its place, so that nothing jumps away below the pointer.</summary>
    private void OnComment(JsonValue item)
    {
        if (item[NetStatus.DATA].IsNull())
            return;
        var comment = HeroCommentInfo.Of(item[NetStatus.DATA]);
        // With A, B and C in the list, a new version of B stays second even if the sorting would
        // now move it. Only an unknown comment has the list sorted again.
        if (heroCommentList.FindIndex(known => known.uuid == comment.uuid) is >= 0 and var place)
            heroCommentList[place] = comment;
        else
            heroCommentList = HeroCommentInfo.InOrder([.. heroCommentList, comment]);
        Draw();
    }

    private void Draw() => commetLess.Show(
        heroCommentList, (HeroCommentItem row, HeroCommentInfo comment) => row.SetInfo(comment, heroCommentList.IndexOf(comment)));

    private void OnCommet()
    {
        // Trimming serves this check only: a message of nothing but blanks is not sent.
        if (commetMsg.Value.Trim() == "")
            return;
        commetBtn.SendOnce(() => new SocketIOCommand(this, NetProtocol.ON_ADD_HERO_COMMET_INFO, OnPosted)
        {
            ["heroId"] = heroId,
            ["content"] = WQUtility.EncodeBase64(commetMsg.Send()),
        }.Send());
    }

    private void OnPosted(JsonValue reply)
    {
        commetMsg.Sent(reply);
        WeakTipCtrl.CreateTip(LanguageConstant.HERO_COMMENT_SUCCESS);
    }

    private void OnLiked(string uuid)
    {
        liking.Remove(uuid);
        // From here on IsCommentLike guards the comment in place of liking. It is saved before
        // Draw, so that the rows are drawn with the like known.
        HeroManager.Instance.SaveHeroCommentLikeInfo(uuid);
        WeakTipCtrl.CreateTip(LanguageConstant.HERO_COMMENT_LIKE_SUCCESS);
        Draw();
    }
}
