namespace Sixways.Game.Market;

/// <summary>What this player has looked at today, kept on this device. Its red dots stay out until tomorrow.</summary>
public sealed class DailyClicks(string name)
{
    private ShopDailyRedEntity? record;

    private static VeskDataManager Files => VeskDataManager.GetInstance();

    /// <summary>The ids come from outside, and become part of a file's name.</summary>
    private string File => name + string.Concat($"{SessionManager.GetInstance().GetLoginId()}{PlayerInfo.Instance.GpId}"
        .Where(letter => char.IsLetterOrDigit(letter) || letter is '-' or '_'));

    private ShopDailyRedEntity Today
    {
        get
        {
            record ??= Files.LoadData(File, ShopDailyRedEntity.Parser, VeskDataManager.DATA_LOG_FORMAT) ?? new();
            if (record.Day != DateTime.Now.Day)
                record = new() { Day = DateTime.Now.Day };
            return record;
        }
    }

    public bool Has(int id) => Today.ClickList.Contains(id);

    public void Add(int id)
    {
        if (Has(id))
            return;
        Today.ClickList.Add(id);
        Files.WriteData(File, Today, VeskDataManager.DATA_LOG_FORMAT);
    }

    /// <summary>The next player has clicks of their own.</summary>
    public void Forget() => record = null;
}
