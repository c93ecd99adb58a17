/*
 * Checks whether a downloaded table or the packaged one is used, by writing an old table, saving a
 * config version and starting the game again.
 */
namespace Sixways.Game.Tests.App;

public sealed class UpdateTests : IDisposable
{
    private const string Form = VeskDataManager.CONFIG_FILE_FORMAT;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void DownloadsCountUntilThePackagedTablesChange(bool isUpdated)
    {
        game.Start();
        var packaged = LanguageTool.GetText("dialog_button_quick_game");
        var old = new GameConfigLanguage
        {
            Root = { new LanguageEntity { Key = "dialog_button_quick_game", Type = 3, Name = "An old text" } }
        };
        VeskDataManager.GetInstance().WriteData("GameConfigLanguage_en_1", old, Form);
        // A saved version equal to the packaged one keeps the download in use. One that differs,
        // here by 1, makes the packaged text win.
        SessionManager.GetInstance().SetConfigVersion(VeskDataConfigManager.GetPackagedVersion() + (isUpdated ? 1 : 0));
        SessionManager.GetInstance().Save();

        game.Reopen().Start();

        Assert.Equal(isUpdated ? packaged : "An old text", LanguageTool.GetText("dialog_button_quick_game"));
    }
}
