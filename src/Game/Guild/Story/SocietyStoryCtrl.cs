namespace Sixways.Game.Guild;

/// <summary>
/// The boss, where he is fought. In the guild's cellar lies what he and his like have left, and stand the chests that take keys.
/// </summary>
public sealed class SocietyStoryCtrl : UIRootComponent
{
    private const string GUI_PATH = "SocietyStoryPanel";
    private const int BossTab = 0, WarehouseTab = 1, BoxTab = 2;
    private const int SecondsToAskAgain = 20;

    private SubTabs tabs = null!;
    private SocietyStoryBossCtrl bossPanel = null!;
    private SocietyStoryWarehouseCtrl warehousePanel = null!;
    private SocietyStoryBoxCtrl boxPanel = null!;

    private static SocietyManager Guild => SocietyManager.Instance;

    private static GuildStoryManager Story => GuildStoryManager.Instance;

    private static WarehouseManager House => WarehouseManager.Instance;

    [Function(WndType.SocietyStory)]
    public static SocietyStoryCtrl? Create() => Guild.IsMember() ? Create<SocietyStoryCtrl>(GUI_PATH) : null;

    /// <summary>The others have fought on meanwhile.</summary>
    public override void OnResume()
    {
        base.OnResume();
        Load();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
        RedrawOn(Stale, SceneEvent.ON_KNAPSACK_CHANGE);
        RedrawOn(Load, SceneEvent.NEW_DAY_UPDATE);
        Load();
        // The others fight on while the player looks.
        Repeat(SecondsToAskAgain, SecondsToAskAgain, Load);
    }

    protected override void DrawState()
    {
        (bossPanel.Object.Active, warehousePanel.Object.Active, boxPanel.Object.Active) =
            (tabs.Index == BossTab, tabs.Index == WarehouseTab, tabs.Index == BoxTab);
        (tabs[BossTab].Red, tabs[BoxTab].Red) = (Story.StoryBossFreeBossBattle(), Story.StoryBossHaveKey());
        if (tabs.Index == BossTab)
            bossPanel.Draw();
        else if (tabs.Index == WarehouseTab)
            warehousePanel.Draw();
        else
            boxPanel.Draw();
    }

    private void Load()
    {
        Story.Load();
        LoadWarehouse();
    }

    /// <summary>Bosses fill it, and the dice empty it, without a word from the server.</summary>
    private void LoadWarehouse()
    {
        if (tabs.Index == WarehouseTab)
            House.Load();
    }

    private void OnTab(int tab)
    {
        if (tab == WarehouseTab)
            warehousePanel.OpenLog();
        LoadWarehouse();
        Stale();
    }
}
