using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>The dig: keys go in, and what was found comes up piece by piece.</summary>
public sealed class HuntTreasureCtrl : Component
{
    private const int Single = 1, Ten = 10, PerLine = 5;
    private const float SingleSeconds = .9f, TenSeconds = .25f, SingleBand = 190, TenBand = 330;

    /// <summary>A single find lies above the prize.</summary>
    private static readonly Vector2 SinglePlace = new(0, 75), FirstPlace = new(-300, 75), Cell = new(150, -150);

    private readonly List<RewardCell> finds = [];
    private readonly List<RewardInfo> toCome = [];
    private SceneObject rewardParent = null!, buttons = null!;
    private Sprite band = null!;
    private Label scoreLab = null!, oneScoreLab = null!, timeLab = null!;
    private PriceButton callOneBtn = null!, callTenBtn = null!;
    private TreasureHunt hunt = null!;

    // How many finds have come up, and how many of them while this page was open.
    private int shown, seen;

    /// <summary>Ten finds take its place.</summary>
    public bool IsOnPrize => rewardParent.Active && toCome.Count > Single;

    public void Init(TreasureHunt current)
    {
        hunt = current;
        Look();
        timeLab.Text = hunt.TellDays("hunt_treasure_open_time_format");
        scoreLab.Text = LanguageTool.GetText("hunt_treasure_score_format", $"{hunt.Score:N0}");
        oneScoreLab.Text = LanguageTool.GetText("hunt_treasure_call_one_score_format", hunt.Prices.Points);
        Show(callOneBtn, hunt.Prices.One, Single);
        Show(callTenBtn, hunt.Prices.Ten, Ten);
    }

    private void Show(PriceButton button, RewardInfo? price, int count)
    {
        button.Object.Active = price is not null;
        if (price is null)
            return;
        var owned = KnapsackManager.Instance.GetItemNum(price.Type);
        button.Text = hunt.DrawText(count);
        (button.Coin, button.Price, button.TooDear) = (price.Type, $"{owned:N0}/{price.Num:N0}", owned < price.Num);
        button.Red = !button.TooDear;
    }

    private void OnCallOne() => Draw(callOneBtn, hunt.Prices.One!, Single);

    private void OnCallTen() => Draw(callTenBtn, hunt.Prices.Ten!, Ten);

    private void Draw(PriceButton button, RewardInfo price, int count)
    {
        if (KnapsackManager.Instance.IsItemEnoughWithTip(price.Type, price.Num))
            button.SendOnce(() => hunt.Draw(count, OnRun));
    }

    /// <summary>Once everything is on it, and the player has seen it.</summary>
    public void ClearTable() => rewardParent.Active &= !buttons.Active || seen < shown;

    /// <summary>What has not come up yet, or only behind another page.</summary>
    public void TellUnseen() => RewardTip.Create(toCome.Skip(seen));

    private void Look() => seen = Object.ActiveInTree ? shown : seen;

    /// <summary>The buttons come back when all is on the table. Whoever has left it before is told at once.</summary>
    private void OnRun(List<RewardInfo> drawn)
    {
        if (!this.Alive() || Object.Above<SecretHuntTreasureCtrl>() is { IsClosed: true })
        {
            RewardTip.Create(drawn);
            return;
        }
        Cancel(RunRewardItem);
        toCome.Clear();
        toCome.AddRange(drawn.Where(find => KnapsackManager.Instance.GetItem_tab(find.Type) is not null).Take(finds.Count));
        finds.ForEach(cell => cell.Object.Active = false);
        shown = seen = 0;
        (rewardParent.Active, buttons.Active) = (toCome.Count > 0, false);
        band.Height = (int)(IsOnPrize ? TenBand : SingleBand);
        band.Transform.LocalPosition = new(IsOnPrize ? Vector2.Zero : SinglePlace, 0);
        RunRewardItem();
    }

    private void RunRewardItem()
    {
        if (shown == toCome.Count)
        {
            buttons.Active = true;
            return;
        }
        var isAlone = toCome.Count == Single;
        var cell = finds[shown];
        cell.Transform.LocalPosition = new(isAlone ? SinglePlace : FirstPlace + Cell * new Vector2(shown % PerLine, shown / PerLine), 0);
        RewardCell.Fill(cell, toCome[shown++]);
        cell.Object.Active = true;
        cell.Leap(0, 0);
        Look();
        if (Object.ActiveInTree)
            AudioManager.Instance.PlaySound("reward_tip");
        After(isAlone ? SingleSeconds : TenSeconds, RunRewardItem);
    }
}
