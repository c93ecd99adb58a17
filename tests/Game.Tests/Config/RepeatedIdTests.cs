/*
 * Checks that loading fails when a table in the writable config folder, which goes before the
 * packaged one, has two rows of one id. Each case pairs a packaged table with its rows doubled and
 * the Init that reads it.
 */
namespace Sixways.Game.Tests.Config;

/// <summary>The build refuses rows of one id, but a table may come from a server, too.</summary>
public sealed class RepeatedIdTests : HeadlessTest
{
    private static readonly Dictionary<string, (IMessage Table, Action Load)> Strict = new()
    {
        ["functions"] = (Twice<GameConfigFunction>(), () => GotoFucManager.Instance.Init()),
        ["quests of the day"] = (Twice<GameConfigDailyTask>(), () => TaskManager.Instance.Init()),
        ["steps of the main quest"] = (Twice<GameConfigMainlineTask>(), () => TaskManager.Instance.Init()),
        ["chests"] = (Twice<GameConfigTaskScoreBox>(), () => TaskManager.Instance.Init()),
        ["portraits"] = (Twice<GameConfigIcon>(), () => PlayerManager.Instance.Init()),
        ["items"] = (Twice<GameConfigItem>(), () => KnapsackManager.Instance.Init()),
    };

    /// <summary>
    /// The theory is given names alone; the test looks up the table and the loader by them.
    /// </summary>
    public static IEnumerable<TheoryDataRow<string>> Tables => Strict.Keys.Select(name => new TheoryDataRow<string>(name));

    [Theory]
    [MemberData(nameof(Tables))]
    public void TwoRowsOfOneIdFailTheLoad(string name)
    {
        var (table, load) = Strict[name];
        GroundFloor.Start();
        // This load must succeed on the packaged rows, so the later exception can come from
        // nothing but the doubled table.
        load();
        VeskDataManager.GetInstance().WriteDataProtobuf(VeskDataManager.GetInstance().GetConfigWritablePath(table.GetType().Name)!, table);

        Assert.Throws<InvalidDataException>(load);
    }

    /// <summary>The packaged table with all its rows once more at the end.</summary>
    private static IMessage Twice<T>() where T : class, IMessage<T>, new()
    {
        var table = PackagedTables.Shipped.Load<T>();
        var twice = table.Clone();
        // Merging appends to repeated fields, so each row occurs twice. The clone spares the
        // packaged table, which other tests read.
        twice.MergeFrom(table);
        return twice;
    }
}
