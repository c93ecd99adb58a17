namespace Sixways.Game.Player;

/// <summary>The player's present wish: its row, the reward chosen for it (0 for none yet), and whether it is fulfilled (1).</summary>
public sealed record DesireInfo(int id = 0, int item = 0, int status = 0)
{
    public bool IsFulfilled => status == 1;
}

public sealed partial class PlayerManager
{
    private OrderedDictionary<int, DesireEntity> DesireDictionary = [];
    private DesireInfo curDesireInfo = new();

    public DesireEntity? GetDesire(int id) => DesireDictionary.GetValueOrDefault(id);

    public DesireInfo GetDesireInfo() => curDesireInfo;

    /// <summary>A fulfilled wish, or none, gives way to the next one of the table.</summary>
    public void SetDesireInfo(JsonValue json)
    {
        var read = new DesireInfo(json.GetInt("id"), json.GetInt("item"), json.GetInt("status"));
        curDesireInfo = (read.IsFulfilled || read.id == 0) && GetDesire(read.id + 1) is { } next ? new DesireInfo(next.Id) : read;
    }

    public bool GetDesireOpen() => GotoFucManager.Instance.IsLevelFull(WndType.Desire) && !curDesireInfo.IsFulfilled;

    /// <summary>A reward is to be chosen, or to be taken.</summary>
    [Lights(WndType.Desire, SceneEvent.ON_PLAYER_SWORD_CHANGE)]
    public bool DesireRed() => curDesireInfo is { id: 0 } or { item: 0 } || IsDesireReached();

    /// <summary>The combat power has reached what the wish asks for.</summary>
    public bool IsDesireReached() =>
        curDesireInfo is { item: not 0, status: 0 } && Me.battleSword >= GetDesire(curDesireInfo.id)?.Value;
}
