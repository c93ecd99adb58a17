namespace Sixways.Game.Market;

/// <summary>What this player has looked at today, kept on this device. Its red dots stay out until tomorrow.</summary>
public sealed class DailyClicks(string name)
{
    private readonly RoleRecord<ShopDailyRedEntity> record = new(name);

    /// <summary>The day of the month.</summary>
    private static int Today => TimeUtility.ConvertIntDateTime(ServerClock.Now).Day;

    public IReadOnlyList<int> All => record.Value.Day == Today ? record.Value.ClickList : [];

    public bool Has(int id) => All.Contains(id);

    public void Add(int id)
    {
        if (!Has(id))
            record.Save(new() { Day = Today, ClickList = { All, id } });
    }

    /// <summary>The next player has clicks of their own.</summary>
    public void Forget() => record.Forget();
}
