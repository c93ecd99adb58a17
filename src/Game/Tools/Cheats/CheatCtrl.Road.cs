/*
 * Moves a player's progress by sending requests to the server. Story jumps pick rows from the wave
 * table and hand them to Win, tutorial jumps go through Pass or PassGuidesUpTo, and the others run
 * a console command. Where a typed id is looked up, this happens before anything is sent, so an
 * unknown one ends in a tip and changes nothing.
 */
namespace Sixways.Game.Tools;

/// <summary>Jumps along the story, the main quest and the tutorial.</summary>
public sealed partial class CheatCtrl
{
    private const int Won = 100, LastLevelOfBeginners = 1102, LastGuideOfBeginners = 640, Sweeps = 100, StaminaForSweeps = 1000;

    private Field storyLevelInput = null!, storyInput = null!, mainLineInput = null!, jumpStarBattlefieldInput = null!;
    private Field passGuideInput = null!, resetGuideInput = null!, gotoGuideInput = null!;

    private static StoryManager Story => StoryManager.Instance;

    private static BaseGuideDataManager Guides => BaseGuideDataManager.Instance;

    private void OnOpenAllChaos() => Run("chaotic");

    /// <summary>Wins the waves that are not won yet, without a fight.</summary>
    private static void Win(IEnumerable<StoryChapterWaveEntity> waves)
    {
        // Sends one request per wave. Waves that IsPassId already reports are left out, so
        // repeating a jump asks only for what is still open.
        foreach (var wave in waves.Where(wave => !Story.IsPassId(wave.Key)))
        {
            new SocketIOCommand(NetProtocol.ON_SERVER_BATTLE_CHECK)
            {
                ["id"] = wave.Id,
                ["parentId"] = wave.ParentId,
                ["remainHp"] = Won,
                ["console"] = 1,
            }.Send();
        }
    }

    /// <summary>
    /// Reports the guide as finished, then makes it the last guide. In a run over several guides,
    /// the id that remains is that of the guide passed last.
    /// </summary>
    private static void Pass(GuideTaskEntity guide)
    {
        Guides.SendGuideTaskFinish(guide);
        Guides.SetLastGuideId(guide.Id);
    }

    private static void PassGuidesUpTo(int last)
    {
        // The bound is inclusive and there is no lower one, so guides finished earlier are
        // reported again.
        foreach (var guide in Guides.GetTaskDic().Values.Where(guide => guide.Id <= last))
            Pass(guide);
    }

    /// <summary>What a player has behind him when the tutorial lets go of him: the first two levels and a hero.</summary>
    private void OnPass8Guide()
    {
        // Both conditions must hold: a wave of another difficulty is left out even if its level
        // number is within the bound. Level 1102 itself still counts.
        Win(Story.Rows.Waves.Values.Where(wave =>
            StoryKey.Difficulty(wave.ParentId) == StoryKey.Normal && wave.ParentId <= LastLevelOfBeginners));
        new SocketIOCommand(NetProtocol.ON_CALL_ALTAR)
        {
            ["drawType"] = (int)CallAltarType.DiamondCall,
            ["isFree"] = 1,
            ["count"] = 1,
            ["useItem"] = 0,
        }.Send();
        PassGuidesUpTo(LastGuideOfBeginners);
    }

    private void OnStoryLevelOver()
    {
        if (Read(storyLevelInput, out var difficulty))
            Run("chapterCheat", ("level", difficulty));
    }

    private void OnOpenStory()
    {
        if (!Read(storyInput, out var key))
            return;
        // The lookup stands before the gifts, so a key without a wave costs a tip and hands out
        // nothing.
        if (Story.GetWaveById(key) is not { } last)
        {
            WeakTipCtrl.CreateTip("cheat_no_wave");
            return;
        }
        OnNet("addBag", KnapsackType.Power, StaminaForSweeps);
        OnNet("addBag", KnapsackType.Sweep, Sweeps);
        // Takes the waves of the typed wave's own difficulty up to and including that wave; other
        // difficulties stay as they are.
        Win(Story.Rows.Waves.Values.Where(wave =>
            StoryKey.Difficulty(wave.ParentId) == StoryKey.Difficulty(last.ParentId) && wave.Key <= last.Key));
    }

    private void SetMainLineID()
    {
        if (!Read(mainLineInput, out var quest))
            return;
        // The quest is checked against the client's config first, so the server is never asked for
        // an id that the config lacks.
        if (TaskManager.Instance.GetMainLineConfigOfId(quest) is null)
            WeakTipCtrl.CreateTip("cheat_no_quest");
        else
            Run("setMainlineId", ("mainlineId", quest));
    }

    private void OnPassGuide()
    {
        // FindGuide has already shown the reason when it returns null, so nothing more is said
        // here.
        if (FindGuide(passGuideInput) is { } guide)
            Pass(guide);
    }

    /// <summary>The town is entered anew, because that is when guides look for their moment.</summary>
    private void OnResetGuide()
    {
        if (FindGuide(resetGuideInput) is not { } guide)
            return;
        Guides.ResetGuideById(guide.Id);
        Guides.SetLastGuideId(-1);
        // Loading comes last: the guide must be reset and the last id set to -1 before the town
        // looks for guides to start.
        MainScene.Load();
    }

    private void OnGoToGuide()
    {
        // The number is a bound and not looked up, so it need not be the id of an existing guide.
        if (Read(gotoGuideInput, out var last))
            PassGuidesUpTo(last);
    }

    /// <summary>Typed as chapter=wave.</summary>
    private void OnJumpStarBattlefield()
    {
        // "3=12" sends chapter 3 and wave 12. "3", "3=" and "1=2=3" fail the pattern or the
        // parsing and bring the tip.
        if (jumpStarBattlefieldInput.Value.Split('=') is [var chapterText, var waveText]
            && int.TryParse(chapterText, out var chapter) && int.TryParse(waveText, out var wave))
        {
            new SocketIOCommand(NetProtocol.CONSOLE_STAR_BATTLEFIELD_JUMP, TellDone) { ["chapterId"] = chapter, ["waveId"] = wave }.Send();
        }
        else
        {
            WeakTipCtrl.CreateTip("cheat_needs_pair");
        }
    }

    /// <summary>
    /// Null means either no number or no such guide; each case shows its own tip here, so callers
    /// just stop.
    /// </summary>
    private static GuideTaskEntity? FindGuide(Field field)
    {
        if (!Read(field, out var id))
            return null;
        var guide = Guides.GetTaskDataConfig(id);
        if (guide is null)
            WeakTipCtrl.CreateTip("cheat_no_guide");
        return guide;
    }
}
