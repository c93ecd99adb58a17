/*
 * Pictures interface pieces without a login: two template pages made only for the gallery, and the
 * game's common dialogs. Each page or dialog is removed before the next comes up, apart from the
 * help window and the toast, which share the last picture.
 */
namespace Sixways.Tour;

internal static class GalleryStops
{
    [Stop]
    private static void Blocks(TestGame game)
    {
        game.WithoutLogin();
        // The templates lie in a folder beside the program, which must be known to Resources
        // before Load can find them by name.
        Resources.AddFolder(Path.Combine(AppContext.BaseDirectory, "Gallery"));
        foreach (var (name, picture) in new[] { ("GalleryBlocks", "gallery-blocks"), ("GalleryGoods", "gallery-goods") })
        {
            var page = Resources.Load<Template>(name)!.Create(Interface.EnsureRoot());
            page.GetOrAdd<Panel>();
            game.Picture(picture);
            // Both pages hang under the same root, so the first has to go or it would still be
            // there in the second picture.
            page.Destroy();
        }
    }

    [Stop]
    private static void Dialogs(TestGame game)
    {
        game.WithoutLogin();
        ConfirmDlg.CreateTwo(null, null, "Buy", "Spend 980 diamonds on one blade?", "You can buy this once a day.");
        game.Picture("dialog-question");
        game.Player.Click("ConfirmDlgTwo/closeBtn");
        BasicWidgetFactory.Instance.CreateInfoDlg("server_timeout");
        game.Picture("dialog-notice");
        game.Player.Click("ConfirmDlg/confirmBtn");
        ConfirmDlgSelectNoticeCtr.Create(null, null, false, "Salvage", "Salvage a piece of orange gear?", null, "Don't ask again");
        // The box is ticked before the picture, to show its marked state.
        game.Player.Click("ConfirmDlgSelectNotice/gouBtn");
        game.Picture("dialog-check-box");
        game.Player.Click("ConfirmDlgSelectNotice/confirmBtn");
        HelpController.Create(GotoFucManager.Instance.GetFunctionConfigOfId((int)WndType.Smithy)!.HelpDesc);
        WeakTipCtrl.CreateTip("not_open_for_now");
        // The wait is made here and switched off in the picture, so that no second one falls
        // between the toast and the shot.
        game.Settle();
        game.Picture("dialog-help-and-toast", settle: false);
    }
}
