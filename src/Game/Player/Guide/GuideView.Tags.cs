/*
 * Turns the text stored on the autoGuide button into one action: the part before the first bar
 * picks the case, later parts are its arguments. OpenNewHero takes that text and acts on it,
 * handing a story battle to BeginBattle. The text must be on the button before the press, as an
 * empty or unknown tag does nothing.
 */
namespace Sixways.Game.Player;

// The guides' own button: what it does stands in the brackets of a step's path, as "story|110101".
public sealed partial class GuideView
{
    /// <summary>Runs what the press has brought along.</summary>
    private void OpenNewHero()
    {
        var button = Object.Find("autoGuide")!.Get<ClickListener>()!;
        var tag = button.GuideData.Split('|');
        // Emptied before the action runs, so a second press without new text matches no case.
        button.GuideData = "";
        var value = tag.ElementAtOrDefault(1) ?? "";
        var id = int.TryParse(value, out var number) ? number : 0;
        switch (tag[0])
        {
            case "hero":
                GotoFucManager.Instance.ToFirst(() => NewHeroPanelCtrl.Create(id));
                break;
            // An id without a wave matches no case, and the press does nothing.
            case "story" when StoryManager.Instance.GetWaveById(id) is { } wave:
                BeginBattle(wave);
                break;
            case "embattle":
                // The team is the fourth part, so a bar inside its JSON would cut it short.
                new SocketIOCommand(NetProtocol.ON_UPDATE_EMBATTLE_INFO)
                {
                    ["id"] = value,
                    ["parentId"] = tag.ElementAtOrDefault(2) ?? "",
                    ["team"] = JsonUtility.ToObjectFromJS(tag.ElementAtOrDefault(3) ?? "[]"),
                }.Send();
                break;
            case "explain":
                ExplainShowCtrl.Create(id);
                break;
            // A lord is named once. Whoever has lost the line after it may be led here again.
            case "rename" when PlayerInfo.Instance.Name == "":
                OtherChangeNameCtrl.Create();
                break;
            case "destroyEvent":
                // Marks only an object that already exists; its destruction then fires
                // GUIDE_CONDITION_COMPLETE, once even if marked twice.
                FindObjWQUtility.Find(value)?.GetOrAdd<GuideDestroyEvent>();
                break;
            case "breakScene":
                if (!SVSceneManager.LeaveBattleForMain())
                    UIManager.GetInstance().CloseAllUI();
                break;
            case "chase":
                GameMgr.Instance?.CreatGuideHero(value);
                break;
            case "DesirePanel":
                GotoFucManager.Instance.EnqueueFunc(() => GotoFucManager.Instance.GotoFunctionOfId(WndType.Desire));
                break;
            case "PayEventPanel":
                GotoFucManager.Instance.EnqueueFunc(() => PayEventPanelController.Create());
                break;
        }
    }

    private static void BeginBattle(StoryChapterWaveEntity wave)
    {
        if (SVSceneManager.GetInstance().IsBattleScene())
            BattleManager.Instance.Clear(clearCache: true);
        StoryManager.Instance.EnterBattle(wave);
    }
}
