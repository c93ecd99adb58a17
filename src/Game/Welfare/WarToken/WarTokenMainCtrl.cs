/*
 * Draws one war token, grade by grade, as steps with a free and a luxury gift, and leads to its
 * purchase and to the server's gifts. Refresh reads everything from WarTokenMgr and ShopManager,
 * and runs again when the shop's prices arrive or a tab is pressed. The page itself remembers just
 * the chosen grade and where the list was scrolled. Each item receives a WarTokenStep that pairs
 * both editions, and its clicks send the step's claim.
 */
namespace Sixways.Game.Welfare;

/// <summary>One token as a road of steps: what everybody gets stands above it, what the luxury edition adds below.</summary>
[ActivityPage("WarTokenMainObj", EventKind.WarToken)]
public sealed class WarTokenMainCtrl : SellingPage
{
    private Sprite luxurySprite = null!;
    private Label titleLab = null!, contentLab = null!, centreLab = null!, totalLab = null!;
    private SceneObject gradesGround = null!;
    private SubTabs grades = null!;
    private UIEndlessList rewardList = null!;
    private Button welfareBtn = null!;
    private PriceButton buyBtn = null!;
    private Badge rebateLab = null!;
    /// <summary>
    /// The grade on view, the player's grade when last drawn, and the grade for which the list was
    /// last scrolled. The latter two tell a real change from a mere redraw.
    /// </summary>
    private int mCurGrade, playerGrade, shownGrade;

    private static WarTokenMgr Tokens => WarTokenMgr.Instance;

    private int Token => EventId - WelfareEvent.WarTokens;

    /// <summary>
    /// Null if the grade has no row or the shop has no product for it; the price button and the
    /// rebate are then hidden.
    /// </summary>
    private ShopItemConfig? Luxury =>
        Tokens.GetWarTokenGrade(Token, mCurGrade) is { } row ? ShopManager.Instance.GetWarTokenShopItem(row.OrderType) : null;

    public override void Refresh()
    {
        // Nothing can be drawn before the server has told of this token.
        if (Tokens.GetWarTokenData(Token) is not { } data)
            return;
        DrawHead(data);
        // Must come before the lines below, since it may change mCurGrade, on which the product,
        // the red dot and the steps depend.
        DrawGrades(data);
        rebateLab.Object.Active = buyBtn.Object.Active = Luxury != null;
        buyBtn.ShowMoney(Luxury?.PriceText);
        buyBtn.Grey = Tokens.IsBuyLuxury(Token, mCurGrade);
        welfareBtn.Red = Tokens.IsWelfareRed(Token, mCurGrade);
        DrawSteps(data);
    }

    private void DrawHead(WarTokenData data)
    {
        luxurySprite.SpriteName = $"war_token_{Token}";
        titleLab.Text = LanguageTool.GetText($"war_token_title_{Token}");
        contentLab.Text = LanguageTool.GetText($"war_token_back_diamon_{Token}");
        centreLab.Text = LanguageTool.GetText($"war_token_content_{Token}", $"{data.currValue:N0}");
        rebateLab.Text = LanguageTool.GetText($"war_token_rebate_{Token}");
        totalLab.Text = LanguageTool.GetText("had_total_buy_count_format", data.boughtCount);
    }

    /// <summary>Grades up to the player's. Whoever has taken the last free step of one sees the next.</summary>
    private void DrawGrades(WarTokenData data)
    {
        int[] all = [.. Tokens.GetWarTokenGradeList(Token)];
        // The tabs are built again when their number changes, not at each redraw.
        if (grades.Tabs.Count != all.Length)
        {
            grades.Clear();
            foreach (var grade in all)
                grades.Add(LanguageTool.GetText("grade_num_format", grade));
        }
        // A rise in grade moves the view there. Otherwise the tab that the player chose survives
        // the redraw.
        if (playerGrade != data.grade)
            (playerGrade, mCurGrade) = (data.grade, data.grade);
        grades.Index = Array.IndexOf(all, mCurGrade);
        // With just the first grade open there is nothing to choose, so the tabs' ground is
        // hidden. The token needs at least one grade here.
        gradesGround.Active = data.grade > all[0];
        foreach (var (place, grade) in all.Index())
        {
            // Tabs above the player's grade are hidden but keep their place, so that a tab's place
            // remains its index in the list of grades.
            grades.Show(place, grade <= data.grade);
            grades[place].Red = Tokens.IsWartokenRed(Token, grade);
        }
    }

    private void DrawSteps(WarTokenData data)
    {
        var free = Tokens.GetWarTokenList(Token, mCurGrade, WarTokenType.Normal);
        // A luxury step joins the free one at the same place if their targets are equal, else it
        // is null. The way to a step begins at the target before it. The first has none and
        // borrows the length of the second: targets of 100 and 250 let it begin at 2 * 100 - 250 =
        // -50.
        var steps = free.Index().Select(step => new WarTokenStep(
            step.Item,
            Tokens.GetWarToken(Token, mCurGrade, WarTokenType.Luxury, step.Index, step.Item.Target),
            Before: step.Index > 0 ? free[step.Index - 1].Target : 2 * free[0].Target - free[Math.Min(1, free.Count - 1)].Target)).ToList();
        rewardList.Show(steps, (WarTokenMainItem item, WarTokenStep step) => item.Show(step, data.currValue));
        // Scrolling happens on a change of grade alone, so taking a gift doesn't move the list
        // under the player's finger.
        if (shownGrade == mCurGrade)
            return;
        shownGrade = mCurGrade;
        rewardList.ToStart();
        // FindIndex gives -1 when no step has anything left; the list then stands at its start.
        rewardList.RepositionNow(Math.Max(0, steps.FindIndex(IsLeft)));
    }

    /// <summary>It still has something to give: a grade opens at the first such step.</summary>
    private static bool IsLeft(WarTokenStep step) =>
        Tokens.StateOf(step.Free) != GiftState.Taken || (step.Luxury is { } paid && Tokens.StateOf(paid) == GiftState.Ready);

    private void OnGrade(int place)
    {
        mCurGrade = Tokens.GetWarTokenGradeList(Token).ElementAt(place);
        Refresh();
    }

    /// <summary>
    /// A product already bought opens nothing. The window around this page, if there is one, is
    /// closed once the order is placed.
    /// </summary>
    private void OnBuy()
    {
        if (Luxury is { } product && !Tokens.IsBuyLuxury(Token, mCurGrade))
            WarTokenLuxuryCtrl.Create(Token, mCurGrade, product, Object.Above<WelfareBasePanelCtrl>() is { } window ? window.End : null);
    }

    private void OnWelfare() => WarTokenTotalCtrl.Create(Token);
}

/// <summary>A step of both editions.</summary>
/// <param name="Before">Where the way to it begins.</param>
public sealed record WarTokenStep(WarTokenEntity Free, WarTokenEntity? Luxury, int Before);

/// <summary>
/// One step on the road: the free gift, the luxury one where it exists, and the bar that leads to
/// them. Show keeps the step for the clicks that follow.
/// </summary>
public sealed class WarTokenMainItem : Component
{
    private GiftCard normal = null!, luxury = null!;
    private Progress way = null!;
    private Badge targetLab = null!;
    private WarTokenStep? step;

    private static WarTokenMgr Tokens => WarTokenMgr.Instance;

    public void Show(WarTokenStep shown, int reached)
    {
        step = shown;
        normal.Show(step.Free.RewardInfo[0], Tokens.StateOf(step.Free));
        luxury.Object.Active = step.Luxury != null;
        if (step.Luxury is { } paid)
        {
            // The lock tells whether the edition is bought; the state below tells whether the gift
            // is taken or ready.
            luxury.Locked = !Tokens.IsBuyLuxury(paid.Type, paid.Grade);
            luxury.Show(paid.RewardInfo[0], Tokens.StateOf(paid));
        }
        // From 100 to 250 with 175 reached this is 75 / 150 = 0.5. The divisor is at least 1,
        // because a grade with a single step begins at its own target.
        way.Value = (float)(reached - step.Before) / Math.Max(1, step.Free.Target - step.Before);
        targetLab.Text = LanguageTool.GetText($"war_token_get_format_{step.Free.Type}", $"{step.Free.Target:N0}");
        targetLab.Hue = reached >= step.Free.Target ? Hue.Amber : Hue.Ash;
    }

    private void OnNormal() => Take(normal, step!.Free);

    /// <summary>
    /// The luxury card is hidden when the step has no such gift, so a press finds one.
    /// </summary>
    private void OnLuxury() => Take(luxury, step!.Luxury!);

    private static void Take(GiftCard gift, WarTokenEntity row) => gift.SendOnce(() => WarTokenMgr.Take(row));
}
