/*
 * Init fills the row from a member's record and marks it if chosen. A click hands the same record
 * up to the warehouse panel, which keeps the choice and redraws the rows, so the row never marks
 * itself.
 */
namespace Sixways.Game.Guild;

/// <summary>A member who may get something, with what they have done for it.</summary>
public sealed class SocietyStoryWarehouseMenberItem : Component
{
    private Card card = null!;
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, dutyLab = null!;
    private Fact damageLab = null!, contributionLab = null!, powerLab = null!;
    private SocietyStoryWarehouseRankConfig member = null!;

    public void Init(SocietyStoryWarehouseRankConfig config, bool isChosen)
    {
        (member, card.Chosen) = (config, isChosen);
        head.Init(config.Head.Icon, config.Head.Frame, config.Head.Level);
        (nameLab.Text, dutyLab.Text) = (Label.Plain(config.name), LanguageTool.GetTextOf("society_duty_{0}", (int)config.Duty));
        (damageLab.Value, contributionLab.Value, powerLab.Value) =
            ($"{config.totalDamage:N0}", $"{config.TotalDevote:N0}", $"{config.BattleSword:N0}");
    }

    /// <summary>
    /// The panel is looked up among the objects above, so the row works only inside a
    /// SocietyStoryWarehouseCtrl.
    /// </summary>
    private void OnClick() => Object.Above<SocietyStoryWarehouseCtrl>()!.OnMenberBack(member);
}
