namespace Sixways.Game.Lord;

/// <summary>Asks which emblem another one shall be converted into.</summary>
public sealed class EmblemChangePanelCtrl : UIComponent
{
    private UIEndlessList itemGrid = null!;

    /// <param name="defaultId">The target chosen before, which is marked.</param>
    public static EmblemChangePanelCtrl Create(EmblemEntity config, Action<int> fun, int defaultId = 0)
    {
        var chooser = Create<EmblemChangePanelCtrl>("EmblemChangePanel");
        chooser.itemGrid.Show(config.TransTarget, (KnapsackItemCtr icon, int id) =>
        {
            icon.Init(id, callback: _ => chooser.EndThen(() => fun.Call(id)));
            icon.SetNameLab();
            icon.Selected = id == defaultId;
        });
        return chooser;
    }
}
