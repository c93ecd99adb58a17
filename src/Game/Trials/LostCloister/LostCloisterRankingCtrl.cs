namespace Sixways.Game.Trials;

/// <summary>Who has come furthest in the lost cloister.</summary>
public sealed class LostCloisterRankingCtrl : UIComponent
{
    private UIEndlessList list = null!;

    private static LostCloisterManager Cloister => LostCloisterManager.Instance;

    public static LostCloisterRankingCtrl Create() => Create<LostCloisterRankingCtrl>("LostCloisterRankingPanel");

    protected override void OnCreated()
    {
        base.OnCreated();
        Cloister.LoadRanking();
    }

    protected override void DrawState()
    {
        list.Show([.. Cloister.Board.Index()], (RankRow row, (int Index, JsonValue Item) entry) =>
            row.ShowPlayer(entry.Index + 1, entry.Item, LanguageTool.GetText("lost_cloister_number_round", entry.Item.GetInt("score"))));
        list.OpenAt(Cloister.Board.ToList().FindIndex(player => player.GetString("gpId") == PlayerInfo.Instance.GpId));
    }
}
