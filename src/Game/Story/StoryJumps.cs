/*
 * Answers jumps into the story by opening one of its screens, or by leaving the running battle for
 * it. Open chooses by the number of values and by whether a fight is on. IsOpen is the registered
 * check for WndType.Copy and also the guard that Open calls itself, then with a tip that gives the
 * reason.
 */
namespace Sixways.Game.Story;

/// <summary>The ways into the story by its function. Their values are difficulty, chapter, level and wave, as many as are known.</summary>
internal static class StoryJumps
{
    private static StoryManager Story => StoryManager.Instance;

    [Function(WndType.Copy)]
    private static JumpResult Open(IReadOnlyList<int> values)
    {
        // From a tip in the middle of a battle: the story's own screens are parked behind it.
        if (FightWnd.Instance is not null)
        {
            // Checked before LeaveFor, so that a refused jump leaves the player in the battle.
            if (!IsOpen(values, tip: true))
                return JumpResult.Refused;
            BattleManager.Instance.LeaveFor(new GotoPageInfo((int)WndType.Copy, values));
            return JumpResult.MadeQuietly;
        }
        switch (values)
        {
            // No value means the normal difficulty; a single one is the difficulty itself, as
            // OpenElite and OpenHardest pass it.
            case [] or [_]:
                StoryMapController.Create(values is [var difficulty] ? difficulty : StoryKey.Normal);
                return JumpResult.Made;
            case [var level, var chapter, var id, var wave]:
                if (!IsOpen(values, tip: true))
                    return JumpResult.Refused;
                // IsOpen has already refused a level that the tables lack, so the row is not null
                // here. The values start with the difficulty, GetChapterConfig with the chapter.
                StoryWaveChooseController.Create(Story.GetChapterConfig(chapter, level, id)!, wave);
                return JumpResult.MadeQuietly;
            default:
                StoryMapController.Create(values);
                return JumpResult.Made;
        }
    }

    [Function(WndType.Copy_2)]
    private static JumpResult OpenElite() => Open([StoryKey.Elite]);

    [Function(WndType.Copy_4)]
    private static JumpResult OpenHardest() => Open([StoryKey.Hardest]);

    [FunctionCheck(WndType.Copy)]
    private static bool IsOpen(IReadOnlyList<int> values, bool tip)
    {
        if (values is [var difficulty])
            return Story.IsOpenLevel(difficulty);
        // Only four values name a wave that can be checked.
        if (values is not [var level, var chapter, var id, var wave])
            return true;
        // A missing level counts as not open. The player's level is compared only once the wave is
        // open, so one reason at most is shown.
        var refusal = Story.GetChapterConfig(chapter, level, id) is not { } row || !Story.IsOpen(row.GetParentId(), wave)
            ? LanguageTool.GetText(LanguageConstant.STORY_NOT_OPEN)
            : PlayerInfo.Instance.Level < row.LevelLimit ? LanguageTool.GetText("story_chapter_level_limit", row.LevelLimit) : null;
        if (tip && refusal != null)
            WeakTipCtrl.Create(refusal);
        return refusal == null;
    }
}
