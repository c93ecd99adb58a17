/*
 * Shows how many luxury editions of one token have been bought, above the gifts that this total
 * unlocks. Create keeps the token in the panel, and DrawState asks WarTokenMgr for its count and
 * gifts and has WarTokenTotalItem draw the rows. A row's button hands its gift back to
 * WarTokenMgr.
 */
namespace Sixways.Game.Welfare;

/// <summary>Gifts for all owners of a luxury edition, which come as the players of this server buy more of them.</summary>
public sealed class WarTokenTotalCtrl : UIComponent
{
    private Label countLab = null!;
    private UIEndlessList list = null!;
    private int token;

    private static WarTokenMgr Tokens => WarTokenMgr.Instance;

    public static WarTokenTotalCtrl Create(int token)
    {
        var panel = Create<WarTokenTotalCtrl>("WarTokenTotalPanel");
        panel.token = token;
        return panel;
    }

    protected override void DrawState()
    {
        // Without data for the token the count reads 0.
        countLab.Text = LanguageTool.GetText("had_buy_count_format", Tokens.GetWarTokenData(token)?.boughtCount ?? 0);
        list.Show(Tokens.GetWelfareList(token), (WarTokenTotalItem item, WarTokenWelfareEntity gift) => item.Show(gift));
    }
}

public sealed class WarTokenTotalItem : Component
{
    private Card ground = null!;
    private Label title = null!;
    private RewardRow rewards = null!;
    private Button getBtn = null!, noBtn = null!;
    private SceneObject getedObj = null!;
    private WarTokenWelfareEntity gift = new();

    public void Show(WarTokenWelfareEntity row)
    {
        // OnGet takes whichever gift was shown here last.
        gift = row;
        var state = WarTokenMgr.Instance.StateOf(row);
        title.Text = LanguageTool.GetText("cur_server_reach_total_buy_num_format", row.Target);
        rewards.Show(row.RewardInfo);
        // Ready shows the button and marks the card; ToCome and Taken show one of the other two
        // objects instead.
        ground.Chosen = getBtn.Object.Active = state == GiftState.Ready;
        (noBtn.Object.Active, getedObj.Active) = (state == GiftState.ToCome, state == GiftState.Taken);
    }

    private void OnGet() => getBtn.SendOnce(() => WarTokenMgr.Take(gift));
}
