using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>A stray's picture, name and story, all that it can do, the harm that it does, and what it is armoured against.</summary>
public sealed class MonsterItemInfoCtrl : Component
{
    private const int ArmourHeight = 28;

    private ItemPicture icon1 = null!;
    private Sprite tipIcon = null!;
    private Label nameLab = null!, desLab = null!, propLab = null!, armourLab = null!;

    public Label Story => desLab;

    /// <summary>What is told of it; less by the line for its armour where it has none.</summary>
    public int StoryHeight => (int)desLab.TextSize.Y - (armourLab.Text == "" ? ArmourHeight : 0);

    /// <param name="attack">In place of the row's own.</param>
    public void Init(MonsterEntity stray, BattleRules rules, float? attack = null)
    {
        attack ??= stray.BaseBattleProp.FirstOrDefault(prop => prop.Attr == AttributeType.Attack)?.Value;
        icon1.Picture = $"monster_{stray.ModelId}";
        nameLab.Text = LanguageTool.GetText(stray.Name);
        desLab.Text = string.Join('\n', TraitsOf(stray).Select(static trait => WidgetUtility.GetTextWithColor(Palette.Honey, trait))
            .Prepend(LanguageTool.GetTextOf("model_des_{0}", stray.ModelId)));
        propLab.Text = attack is null ? ""
            : rules.HasStandingBoss ? LanguageTool.GetText("boss_harm_tip")
            : !rules.HasLord ? ""
            : BattleManager.Instance.agentManager.FellsLord(attack) ? LanguageTool.GetText("to_hurt_all")
            : LanguageTool.GetText("to_hurt", attack);
        (tipIcon.SpriteName, armourLab.Text) = stray.GetArmour() switch
        {
            Armour.Physical => ("ty_wufang", LanguageTool.GetText("stray_resists_physical")),
            Armour.Magic => ("ty_mofang", LanguageTool.GetText("stray_resists_magic")),
            Armour.Both => ("ty_shuangfang", LanguageTool.GetText("stray_resists_both")),
            _ => ("", ""),
        };
    }

    /// <summary>What its skills say of themselves, so that none is left out.</summary>
    private static IEnumerable<string> TraitsOf(MonsterEntity stray) =>
        Agents.FirstLevels(stray.SkillIds).Select(static skill => LanguageTool.GetText(skill.Desc));
}
