namespace Sixways.Game.Tavern;

/// <summary>
/// Heroes are home from an errand: they tell how it went, and put their pay on the table. Others may wait to tell theirs.
/// </summary>
public sealed class PubTaskCompleteCtr : UIComponent
{
    private const string PATH = "PubTaskComplete";
    private const float LordScale = 126, ButtonGap = 24;

    private Widget stand = null!;
    private Label story = null!;
    private Fact addExpV = null!;
    private Badge levelL = null!;
    private Progress slider = null!;
    private RewardRow grid = null!;
    private Button confirmB = null!, nextBtn = null!;
    private readonly List<PlayerIconCtr> heroes = [];

    private static BarTaskInfo? NextOne => PlayerManager.Instance.GetBarTaskInfos().Find(task => task.IsFinished);

    public static void Create(BarTaskEntity row, IReadOnlyList<int> heroIds)
    {
        var former = UIManager.Find<PubTaskCompleteCtr>();
        var popup = Create<PubTaskCompleteCtr>(PATH);
        popup.Tell(row, heroIds);
        popup.Pay(row);
        popup.OfferNext();
        former?.CloseImmediately();
    }

    /// <summary>The next one is claimed where this one was.</summary>
    private void OfferNext()
    {
        nextBtn.Object.Active = NextOne is not null;
        if (NextOne is null)
            return;
        confirmB.Kind = ButtonKind.Plain;
        confirmB.Transform.LocalPosition -= new Vector3(confirmB.Width + ButtonGap, 0, 0);
    }

    private void OnNext()
    {
        if (NextOne is { } task)
            nextBtn.SendOnce(() => PubManager.Instance.Collect(task));
        else
            End();
    }

    private void Tell(BarTaskEntity row, IReadOnlyList<int> heroIds)
    {
        var names = heroIds.Select(id => LanguageTool.GetText(HeroManager.Instance.GetHeroConfigById(id)!.Name)).ToArray();
        story.Text = LanguageTool.GetText($"{row.Name}_story", names);
        foreach (var (place, icon) in heroes.Index())
        {
            icon.Object.Active = place < heroIds.Count;
            icon.RefreshHeroInfo(HeroManager.Instance.GetHeroInfoById(heroIds.ElementAtOrDefault(place)));
        }
    }

    private void Pay(BarTaskEntity row)
    {
        var (players, lord) = (PlayerManager.Instance, PlayerManager.Instance.GetPlayerMainHeroInfo());
        players.GetMainModel(stand.Object, LordScale)?.Get<Animator>()?.Play("Joy");
        levelL.Text = players.GetMainHeroTitle();
        addExpV.Value = players.IsLordGrown ? "" : $"+{row.RewardExp:N0}";
        var start = players.GetExpByLevelAnd(lord.level, PlayerLevelType.MainHeroExp);
        if (players.IsLordGrown)
            (slider.Text, slider.Value) = (LanguageTool.GetText("full_level_text"), 1);
        else
            slider.Show(lord.exp - start, players.GetExpByLevelAnd(lord.level + 1, PlayerLevelType.MainHeroExp) - start);
        grid.Show(GlobalConfig.Instance.pandoraBoxSwitch == 1
            ? [row.RewardInfo[0], new() { Type = KnapsackType.PandoraFragment, Num = row.BoxDebrisCount }]
            : [row.RewardInfo[0]]);
        grid.LeapOut();
    }
}
