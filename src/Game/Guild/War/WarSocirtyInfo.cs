namespace Sixways.Game.Guild;

/// <summary>What a guild has earned in the war, and what its points go on earning.</summary>
/// <param name="Rank">From 1; below that for a guild that has earned nothing.</param>
/// <param name="ToldAt">The server's second for which <paramref name="Credit"/> holds.</param>
public sealed record WarSocirtyInfo(
    int Rank, string Society, string SocietyId, SocietyBadge Badge, long Credit, int Productivity, long ToldAt)
{
    /// <summary>What it has by now: between two answers the score runs on with the clock.</summary>
    public long Score => Credit + (GuildWarManager.Instance.Hours.IsOpen ? Productivity * Math.Max(0, ServerClock.Now - ToldAt) : 0);

    public bool IsOwn => SocietyId == SocietyManager.Instance.SocietyId;

    /// <summary>A row that has a place for the badge shows it.</summary>
    public void Show(RankRow row)
    {
        (row.Rank, row.Text, row.Value, row.Own) = (Rank, Label.Plain(Society), $"{Score:N0}", IsOwn);
        row.Object.Child("badge")?.Get<SocietyIconCtrl>()?.Badge = Badge;
    }

    /// <summary>The player's own guild, which may have earned nothing yet.</summary>
    public static void ShowOwn(RankRow row)
    {
        if (GuildWarManager.Instance.OwnStanding is { } own)
            own.Show(row);
        else
            (row.Rank, row.Text, row.Value, row.Own) =
                (0, Label.Plain(SocietyManager.Instance.Info?.Name ?? ""), LanguageTool.GetText("operate_not_rank"), true);
    }

    public static WarSocirtyInfo Of(JsonValue told) => new(
        told.GetInt("rank"), told["name"].GetText(), told.GetString("societyId"), SocietyBadge.Of(told), told.GetLong("credit"),
        told.GetInt("productivity"), ServerClock.Now);
}
