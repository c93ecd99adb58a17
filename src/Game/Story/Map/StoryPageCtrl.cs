namespace Sixways.Game.Story;

/// <summary>The strip of roads, a page for each chapter. It follows a swipe, and springs to a page that the player has reached.</summary>
public sealed class StoryPageCtrl : Component
{
    // A drag of this length turns the page; the strip gives as much beyond the last open one.
    private const float EffortsFlip = 50, SpringStrength = 12;

    private readonly Dictionary<int, StoryChapterCtrl> pages = [];
    private ScrollView view = null!;
    private StoryChapterCtrl chapterItem = null!;
    private IconButton lastPage = null!, nextPage = null!;
    private float dragStart;

    /// <summary>Another chapter is shown.</summary>
    public event Action<int>? Turned;

    public float PageWidth { get; set; }

    public int CurChapterID { get; private set; } = 1;

    /// <summary>The chapter of the level to play next.</summary>
    public int OpenChapterId => Story.curMaxStoryChapterConfig?.ChapterId ?? 1;

    private static StoryManager Story => StoryManager.Instance;

    private float Place => view.Transform.LocalPosition.X;

    /// <summary>Shows a chapter at once, or the furthest open one before it.</summary>
    public void GotoChapter(int chapterId)
    {
        view.StopSpring();
        Select(chapterId);
        view.MoveBy(new(PlaceOf(CurChapterID) - Place, 0, 0));
        OnArrived();
    }

    public void TurnTo(int chapterId)
    {
        Select(chapterId);
        view.SpringTo(view.Transform.LocalPosition with { X = PlaceOf(CurChapterID) }, SpringStrength, OnArrived);
    }

    public void PreviousPage() => TurnTo(CurChapterID - 1);

    public void NextPage()
    {
        if (CurChapterID == OpenChapterId && CurChapterID < Story.GetChapterCountByLevel(Story.curChapterLevel))
            WeakTipCtrl.CreateTip("next_chapter_not_open");
        TurnTo(CurChapterID + 1);
    }

    /// <summary>Draws the progress anew and stays on its page.</summary>
    public void Refresh()
    {
        foreach (var (chapterId, page) in pages.Where(entry => entry.Value.Object.Active))
            page.SetStoryChapterMap(chapterId);
        RefreshPageBtn();
    }

    private float PlaceOf(int chapterId) => PageWidth * (1 - chapterId);

    private void Select(int chapterId)
    {
        CurChapterID = Math.Clamp(chapterId, 1, OpenChapterId);
        ShowPage(CurChapterID);
        RefreshPageBtn();
        Turned.Call(CurChapterID);
    }

    private void RefreshPageBtn()
    {
        view.SetLimits(view.Object.Name, 0, 0, 0, PlaceOf(OpenChapterId) - EffortsFlip);
        (lastPage.Object.Active, nextPage.Object.Active) = (CurChapterID > 1, CurChapterID < OpenChapterId);
        (lastPage.Red, nextPage.Red) = (Story.IsChapterReward(CurChapterID - 1), Story.IsChapterReward(CurChapterID + 1));
    }

    private void OnDragStarted()
    {
        dragStart = Place;
        ShowPage(CurChapterID - 1);
        ShowPage(CurChapterID + 1);
    }

    private void OnDragFinished()
    {
        // At the last open page the strip stops at the very distance that turns a page.
        var way = MathF.Round(dragStart - Place);
        if (way >= EffortsFlip)
            NextPage();
        else if (way <= -EffortsFlip)
            PreviousPage();
        else
            TurnTo(CurChapterID);
    }

    /// <summary>The wheel, too, leaves it on a page and never between two.</summary>
    private void OnStopped()
    {
        dragStart = PlaceOf(CurChapterID);
        if (MathF.Round(Place - dragStart) != 0)
            OnDragFinished();
    }

    private void OnArrived()
    {
        foreach (var (chapterId, page) in pages)
            page.Object.Active &= Math.Abs(chapterId - CurChapterID) <= 1;
        Run(PrepareNeighbours());
    }

    // Each in a frame of its own, so that the opening does not wait for them.
    private IEnumerator<Wait> PrepareNeighbours()
    {
        yield return Wait.Frame;
        ShowPage(CurChapterID - 1);
        yield return Wait.Frame;
        ShowPage(CurChapterID + 1);
    }

    private void ShowPage(int chapterId)
    {
        if (chapterId < 1 || chapterId > OpenChapterId)
            return;
        if (!pages.TryGetValue(chapterId, out var page))
        {
            pages[chapterId] = page = chapterItem.Object.Copy(view.Object).Get<StoryChapterCtrl>()!;
            page.Transform.LocalPosition = new(-PlaceOf(chapterId), 0, 0);
        }
        if (page.Object.Active)
            return;
        page.Object.Active = true;
        page.SetStoryChapterMap(chapterId);
    }
}
