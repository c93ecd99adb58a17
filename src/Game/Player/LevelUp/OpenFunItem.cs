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
    private Action? pressed;

    /// <param name="readOn">Follows a press on a card that leads nowhere.</param>
    /// <param name="leave">Follows one on a card that has led somewhere; null as long as none may.</param>
    public void Init(FunctionEntity funEntity, Action readOn, Action? leave)
    {
        var story = StoryManager.Instance;
        var wave = story.GetStoryChapterConfigByParentId(funEntity.ChapterParentId, funEntity.ChapterWaveId);
        var missingWave = wave is null || story.IsPassId(wave.Key) ? null : wave;
        var lacksLevel = PlayerInfo.Instance.Level < funEntity.OpenLevel;
        var isOpen = missingWave is null && !lacksLevel;
        (opened, pressed) = isOpen && leave != null ? (funEntity, leave) : (null, readOn);
        Show(funEntity.FunctionIcon, funEntity.FunctionName, isOpen);
        funDesc.Text = LanguageTool.GetText(funEntity.Desc);
        // The battle is named last: whoever won it on a lower level would still find the door closed.
        openLevel.Text = isOpen ? LanguageTool.GetText("player_function_open")
            : lacksLevel ? LanguageTool.GetText("player_level_up_openlevel", funEntity.OpenLevel)
            : LanguageTool.GetText("player_level_up_openchapter", LanguageTool.GetText(missingWave!.TitleKey));
    }

    public void InitNoFunciton(Action readOn)
    {
        (opened, pressed) = (null, readOn);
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
        if (opened is { Id: <= LastScreen })
            GotoFucManager.Instance.GotoFunctionOfId(opened.Id);
        else if (opened is { FunctionId: > 0 } && !IsAlreadyThere(opened))
            GotoFucManager.Instance.GotoFunctionOfId(opened.FunctionId, opened.FunctionValue);
        pressed.Call();
    }

    /// <summary>What makes road battles better is not worth leaving the result of one for.</summary>
    private static bool IsAlreadyThere(FunctionEntity feature) =>
        feature.FunctionId == (int)WndType.Copy && BattleManager.Instance.battleType == BattleType.PveInstance;
}
