namespace Sixways.Game.Bosses;

/// <summary>Fights that follow by themselves last as long as the boss's page is open.</summary>
internal static class AutoFights
{
    /// <summary>Tells whoever has closed the page. The town may have to be loaded first, and says it then.</summary>
    public static void TellEnd()
    {
        if (UIManager.GetInstance().IsBasePanel())
            GotoFucManager.Instance.EnqueueFunc(TellInTown);
        else
            WeakTipCtrl.CreateTip("boss_auto_ends");
    }

    private static void TellInTown()
    {
        WeakTipCtrl.CreateTip("boss_auto_ends");
        GotoFucManager.Instance.DequeueFunc();
    }
}
