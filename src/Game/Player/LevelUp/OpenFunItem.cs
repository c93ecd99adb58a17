/*
 * Fills a card about one function and handles the press on it. Init holds a function open only if
 * its story wave is passed and the level is reached, and keeps the row in opened only then.
 * InitNoFunciton fills the same card when there is nothing to announce. GoTo relies on opened
 * alone: with null, a press just calls the close callback.
 */
namespace Sixways.Game.Player;

/// <summary>A function that has just opened, or will soon, with what it still asks for. An open one leads there.</summary>
public sealed class OpenFunItem : Component
{
    /// <summary>Functions above this are features of a screen, and name the screen.</summary>
    public const int LastScreen = 99;

    private Card funBg = null!;
    private Sprite funIcon = null!;
    private Label funName = null!, openLevel = null!, funDesc = null!;
    private FunctionEntity? opened;
    private Action? close;

    public void Init(FunctionEntity funEntity, Action fun)
    {
        var story = StoryManager.Instance;
        var wave = story.GetStoryChapterConfigByParentId(funEntity.ChapterParentId, funEntity.ChapterWaveId);
        // Null both when the row names no known wave and when the wave is passed; either way the
        // story asks for nothing more.
        var missingWave = wave is null || story.IsPassId(wave.Key) ? null : wave;
        var isOpen = missingWave is null && PlayerInfo.Instance.Level >= funEntity.OpenLevel;
        (opened, close) = (isOpen ? funEntity : null, fun);
        Show(funEntity.FunctionIcon, funEntity.FunctionName, isOpen);
        funDesc.Text = LanguageTool.GetText(funEntity.Desc);
        // If wave and level are both lacking, only the chapter is named.
        openLevel.Text = isOpen ? LanguageTool.GetText("player_function_open")
            : missingWave is null ? LanguageTool.GetText("player_level_up_openlevel", funEntity.OpenLevel)
            : LanguageTool.GetText("player_level_up_openchapter", LanguageTool.GetText(missingWave.TitleKey));
    }

    public void InitNoFunciton(Action fun)
    {
        (opened, close) = (null, fun);
        Show("fun_0", "player_level_up_no_function_title", isOpen: false);
        (openLevel.Text, funDesc.Text) = ("", LanguageTool.GetText("player_level_up_no_function"));
    }

    private void Show(string picture, string nameKey, bool isOpen)
    {
        (funIcon.SpriteName, funIcon.Grey, funBg.Chosen) = (picture, !isOpen, isOpen);
        funName.Text = LanguageTool.GetText(nameKey);
        openLevel.Colour = isOpen ? Palette.Good : Palette.Honey;
    }

    private void GoTo()
    {
        // An Id up to 99 is itself the destination. A larger one leads to its FunctionId with
        // FunctionValue, or nowhere if FunctionId is not above 0.
        if (opened is { Id: <= LastScreen })
            GotoFucManager.Instance.GotoFunctionOfId(opened.Id);
        else if (opened is { FunctionId: > 0 })
            GotoFucManager.Instance.GotoFunctionOfId(opened.FunctionId, opened.FunctionValue);
        close.Call();
    }
}
