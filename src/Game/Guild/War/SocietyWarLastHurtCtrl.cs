namespace Sixways.Game.Guild;

/// <summary>How the last war has ended, and when the next one begins.</summary>
public sealed class SocietyWarLastHurtCtrl : UIComponent
{
    private UIEndlessList grid = null!;
    private RankRow myRankItem = null!;
    private Label nextTime = null!;
    private Button rewardBtn = null!;

    private static GuildWarManager War => GuildWarManager.Instance;

    public static SocietyWarLastHurtCtrl Create() => Create<SocietyWarLastHurtCtrl>("SocietyWarLastHurtPanel");

    protected override void DrawState()
    {
        grid.Show(War.Board, (RankRow row, WarSocirtyInfo guild) => guild.Show(row));
        WarSocirtyInfo.ShowOwn(myRankItem);
        var next = new ServerCalendar(War.Hours.Start, ServerClock.Zone);
        nextTime.Text = LanguageTool.GetText("society_open_date", LanguageTool.GetTextOf("week_{0}", next.Weekday), TimeUtility.GetClockText(next.Now));
        rewardBtn.Red = War.HasRankReward || War.HasJoinReward;
    }

    private void OnReward() => EndThen(() => SocietyWarRewardCtrl.Create());
}
