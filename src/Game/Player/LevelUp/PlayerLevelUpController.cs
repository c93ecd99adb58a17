/*
 * Fills the level-up window in one pass: Init writes three before-and-after lines, starts the
 * model's animation and gathers functions, which ShowFunctions deals out to the cards. Each card
 * receives End as its callback, and a new scene calls End too. The window marks itself not ready
 * in GuidePause when created, and ready again in NextFrame.
 */
namespace Sixways.Game.Player;

/// <summary>Celebrates a new level: what it has raised, and what opens with it and next.</summary>
public sealed class PlayerLevelUpController : UIComponent
{
    private const string PATH = "PlayerLevelUpPanel";
    private const float LordScale = 126;
    private const int Enough = 3;

    private readonly List<OpenFunItem> openFuns = [];
    private AttributeLine levelLine = null!, limitLine = null!, staminaLine = null!;
    private Badge currLevel = null!;
    private Widget stand = null!;
    private SceneObject openFunObj = null!, body = null!;

    public static void Create(int newLv, int oldLv) => Create<PlayerLevelUpController>(PATH).Init(newLv, oldLv);

    protected override void OnCreated()
    {
        GuidePause.SetReady(Object, false);
        base.OnCreated();
        RedrawOn(End, SceneEvent.START_NEW_SCENE);
        PlayerInfo.Instance.IsDelay = false;
    }

    protected override void OnStarted()
    {
        WQMsgDispatcher.FireMsg(SceneEvent.UI_CLOSE);
        PrivilegeGiftMgr.LoadAgain();
    }

    protected override void NextFrame()
    {
        base.NextFrame();
        GuidePause.SetReady(Object, true);
    }

    /// <summary>
    /// An unchanged value leaves Next empty: 5 and 5 give "5" and "", 5 and 6 give "5" and "6".
    /// </summary>
    private static void Show(AttributeLine line, long before, long now) =>
        (line.Value, line.Next) = ($"{before:N0}", now == before ? "" : $"{now:N0}");

    private void Init(int newLv, int oldLv)
    {
        var tables = PlayerManager.Instance;
        var stamina = KnapsackManager.Instance.GetItemNum(KnapsackType.Power);
        currLevel.Text = LanguageTool.GetText("society_level_text", newLv);
        Show(levelLine, oldLv, newLv);
        Show(limitLine, tables.GetMaxPhyPowerOfLevel(oldLv), tables.GetMaxPhyPowerOfLevel(newLv));
        // The stock is taken to hold the reward already, so the old amount is worked back: 130 now
        // with a reward of 50 gives 80 before. Max keeps it from falling below 0 when the stock is
        // smaller than the reward.
        Show(staminaLine, Math.Max(0, stamina - tables.GetLevelUpStrengthReward(oldLv, newLv)), stamina);
        tables.GetMainModel(stand.Object, LordScale)?.Get<Animator>()?.Play("Joy");
        List<FunctionEntity> functions = [];
        // Begins with the new level itself and adds whole levels, so the list can outgrow Enough:
        // two functions at level 10 and three at 11 make five, and level 12 is not asked.
        for (var level = newLv; level <= tables.playerMaxLevel && functions.Count < Enough; level++)
            functions.AddRange(GotoFucManager.Instance.GetFunctionConfigOfLv(level));
        ShowFunctions(functions);
    }

    private void ShowFunctions(IReadOnlyList<FunctionEntity> functions)
    {
        const float HalfColumn = 180;
        openFunObj.Active = functions.Count > 0;
        // Without functions the cards are hidden, and the body moves 180 to the right.
        body.Transform.LocalPosition = new(functions.Count == 0 ? HalfColumn : 0, 0, 0);
        // Goes by cards, not by functions: rows beyond the last card are left out, and a card
        // without a row says that nothing opens.
        foreach (var (index, item) in openFuns.Index())
        {
            if (functions.At(index) is { } row)
                item.Init(row, End);
            else
                item.InitNoFunciton(End);
        }
    }
}
