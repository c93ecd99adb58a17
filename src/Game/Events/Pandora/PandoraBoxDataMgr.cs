namespace Sixways.Game.Events;

/// <summary>The Pandora box that is opening by itself.</summary>
public sealed class PandoraBoxDataMgr : ISingletonManager<PandoraBoxDataMgr>
{
    /// <summary>The server second at which the box is ready; 0 while none is opening.</summary>
    public long CurBoxRemainTime { get; private set; }

    /// <summary>The item that is opening, or 0.</summary>
    public int CurOpenBoxId { get; private set; }

    public bool IsOpening => CurBoxRemainTime > 0;

    public bool IsReady => IsOpening && ServerClock.Now >= CurBoxRemainTime;

    /// <summary>How many steps of haste would make it ready at once.</summary>
    public int GetSpeedUpTimes() => PandoraBox.Steps(GlobalConfig.Instance, CurBoxRemainTime - ServerClock.Now);

    [Reads("pandoraTime", "pandoraId")]
    private void Load(JsonValue data) =>
        (CurBoxRemainTime, CurOpenBoxId) = (data.GetLong("pandoraTime"), data.GetInt("pandoraId", CurOpenBoxId));

    [Lights(WndType.Pandora)]
    private bool IsShowRed() => IsReady;
}
