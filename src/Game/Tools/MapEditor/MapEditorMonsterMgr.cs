/*
 * Plays the timed rounds of the edited battle as a moving preview on the map. ShowResult ends any
 * earlier preview, then runs one Send coroutine for each such round, side by side, and between
 * camps also puts a single walker on each usable road. End destroys the scene object that carries
 * the component.
 */
namespace Sixways.Game.Tools;

/// <summary>Lets the strays of the edited battle walk its roads, round after round. Nobody fights.</summary>
public sealed class MapEditorMonsterMgr : Component
{
    private const int Walker = 100001;

    private MapEditorMgr maps = null!;

    /// <summary>Replaces a preview that is still running.</summary>
    public static void ShowResult(MapEditorMgr maps)
    {
        End();
        var preview = SceneObject.Create(nameof(MapEditorMonsterMgr)).Add<MapEditorMonsterMgr>();
        // Must be set before Run, since Send reads it.
        preview.maps = maps;
        foreach (var round in maps.Wave.Waves.Where(round => round.AppearCondition == (int)MapMonsterAppearType.TimeInterval))
            preview.Run(preview.Send(round));
        if (maps.Wave.IsBetweenCamps)
            preview.SendWalkers();
    }

    public static void End() => Scenes.Find<MapEditorMonsterMgr>()?.Object.Destroy();

    /// <summary>One on each road between the camps.</summary>
    private void SendWalkers()
    {
        var walker = MonsterManager.Instance.GetMonsterConfigById(Walker)!;
        foreach (var road in maps.PathsHere)
        {
            if (maps.LaneOf(road, PathType.Middle) is { Count: > 1 } steps)
                MapAI_Monster.Create(Object, walker, steps, []);
        }
    }

    private IEnumerator<Wait> Send(StoryChapterWaveRoundEntity round)
    {
        // Counted from the start of the preview, not from the round before.
        yield return Wait.Seconds(round.ConditionParam);
        for (var sent = 0; sent < round.MonsterNum; sent++)
        {
            // UpAndDown alternates between lanes 2 and 1: strays 0, 1, 2 get 2, 1, 2.
            var lane = (PathType)round.PathType == PathType.UpAndDown ? (PathType)(2 - sent % 2) : (PathType)round.PathType;
            // An unknown stray or a lane of fewer than two nodes sends nobody, but still uses up
            // its turn and wait.
            if (MonsterManager.Instance.GetMonsterConfigById(round.MonsterId) is { } stray
                && maps.LaneOf(round.PathId, lane) is { Count: > 1 } nodes)
                MapAI_Monster.Create(Object, stray, nodes, maps.FindPath(round.PathId)!.SpecialPath);
            yield return Wait.Seconds(round.IntervalTime);
        }
    }
}
