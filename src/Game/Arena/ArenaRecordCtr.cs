namespace Sixways.Game.Arena;

/// <summary>The player's last fights in the arena, each to be seen again.</summary>
public sealed class ArenaRecordCtr : UIComponent
{
    private const string PATH = "ArenaRecordPanel";

    private UIEndlessList table = null!;

    public static ArenaRecordCtr Create() => Create<ArenaRecordCtr>(PATH);

    protected override void OnCreated()
    {
        base.OnCreated();
        ArenaManager.Instance.SeeRecords();
    }

    protected override void DrawState() =>
        table.Show(ArenaManager.Instance.GetRecordDatas(), (ArenaRecordItemCtr row, VeskArenaRecordEntity record) => row.Init(record));
}
