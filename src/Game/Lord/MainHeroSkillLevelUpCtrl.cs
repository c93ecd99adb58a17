/*
 * Show draws a talent and decides between the button and a text that says why it cannot be raised.
 * OnUpLevel checks again, sends the talent's id, and runs the stored callback on success.
 * CostsAPoint changes both the texts and the checks, so it has to be set before Show.
 */
namespace Sixways.Game.Lord;

/// <summary>One of the lord's talents in full: what it does now and next, its price, and the button that raises it.</summary>
public sealed class MainHeroSkillLevelUpCtrl : Component
{
    private SkillPicture icon = null!;
    private Label title = null!, currEffVal = null!, nextEffVal = null!, levelFull = null!;
    private Fact levelVal = null!;
    private KnapsackItemCtr[] costItemList = [];
    private PriceButton upLevelBtn = null!;
    /// <summary>
    /// Holds only the id. Next and Level are looked up at each reading, so OnUpLevel works with the
    /// level at the click rather than the one last drawn.
    /// </summary>
    private LordTalent talent;
    private Action? raised;

    /// <summary>The talent takes one of the lord's points besides.</summary>
    public bool CostsAPoint { get; set; }

    private bool LacksAPoint => CostsAPoint && PlayerManager.Instance.GetPlayerMainHeroInfo().talentPoint < 1;

    /// <param name="onRaised">Runs when the talent has gained a level.</param>
    public void Show(int id, Action onRaised)
    {
        (talent, raised) = (new(id), onRaised);
        var (next, obstacle) = (talent.Next, talent.Obstacle);
        (icon.Picture, icon.Locked) = (talent.Icon, talent.IsLocked);
        title.Text = talent.Name;
        levelVal.Value = talent.LevelText;
        currEffVal.Text = LordTalent.EffectOf(talent.Current);
        nextEffVal.Text = LordTalent.EffectOf(next);
        // Where a point is needed, a full talent comes first, then the lord's level, then any
        // other obstacle. Elsewhere only the obstacle counts.
        levelFull.Text = !CostsAPoint ? obstacle
            : next == null ? LanguageTool.GetText("talent_had_full")
            : PlayerManager.Instance.GetMainHeroLevel() < talent.LordLevel
                ? LanguageTool.GetText("main_hero_open_talent_skill_level", PlayerManager.Instance.GetMainHeroTitle(talent.LordLevel))
            : obstacle;
        costItemList.ShowCosts(next?.CostInfo ?? [], upLevelBtn);
        // Any text here hides the button. Without CostsAPoint a full talent has no obstacle, so
        // its button stays, greyed, and a click gives the tip about the last level.
        upLevelBtn.Object.Active = levelFull.Text == "";
        upLevelBtn.Grey = next == null || !KnapsackManager.Instance.IsCostEnough(next.CostInfo);
    }

    private void OnUpLevel()
    {
        if (talent.Next is not { } next)
        {
            WeakTipCtrl.CreateTip("main_hero_talent_tips_level_full");
        }
        else if (LacksAPoint)
        {
            WeakTipCtrl.Refuse(Refused.TooFewTalentPoints);
        }
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(next.CostInfo))
        {
            var command = new SocketIOCommand(this, NetProtocol.ON_LEVEL_UP_MAIN_HERO_SKILL, _ => raised.Call());
            command["talentId"] = talent.Id;
            upLevelBtn.SendOnce(command.Send);
        }
    }
}
