/*
 * Compares an artifact's level after a try with the level noted before it, and picks the message.
 * TellOfAmulet hands a rise, or an end at level 0, to Tell and words the other endings itself.
 * Callers must note the old level before they send the request.
 */
namespace Sixways.Game.Hero;

/// <summary>Tells how forging has ended, whichever way it was done.</summary>
internal static class ArtifactOutcome
{
    public static void Tell(ArtifactPanelCtr bench, ArtifactInfo artifact, int levelBefore)
    {
        // Negative for a gain: 5 to 7 gives -2, while 7 to 5 gives 2.
        var lost = levelBefore - artifact.level;
        if (lost < 0)
        {
            bench.Cheer();
            GrowShowTipsCtr.CreateArtifactStrength(artifact, levelBefore);
        }
        else if (artifact.level == 0)
        {
            WeakTipCtrl.CreateTip("artifact_strength_fail_reset");
        }
        else if (lost > 0)
        {
            WeakTipCtrl.CreateTip("artifact_strength_fail_down", lost);
        }
        else
        {
            WeakTipCtrl.CreateTip("artifact_strength_fail");
        }
    }

    public static void TellOfAmulet(ArtifactPanelCtr bench, ArtifactInfo artifact, int levelBefore)
    {
        if (artifact.level > levelBefore || artifact.level == 0)
            Tell(bench, artifact, levelBefore);
        else if (artifact.level < levelBefore)
            WeakTipCtrl.CreateTip("artifact_strength_fail_down_other", levelBefore - artifact.level);
        else
            WeakTipCtrl.CreateTip("artifact_strength_dialog_equals");
        // Comes on top of what Tell has shown: 5 to 8 reports 3.
        if (artifact.level > levelBefore)
            WeakTipCtrl.CreateTip("artifact_strength_success_up_other", artifact.level - levelBefore);
    }
}
