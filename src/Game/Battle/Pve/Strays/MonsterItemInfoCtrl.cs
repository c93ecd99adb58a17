/*
 * Fills one entry of the stray list or of the introduction panel from a monster row; the battle's
 * rules decide how its harm is worded.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>A stray's picture, name and story, the harm that it does, and what it is armoured against.</summary>
public sealed class MonsterItemInfoCtrl : Component
{
    private ItemPicture icon1 = null!;
    private Sprite tipIcon = null!;
    private Label nameLab = null!, desLab = null!, propLab = null!, armourLab = null!;

    /// <param name="attack">In place of the row's own.</param>
    public void Init(MonsterEntity stray, BattleRules rules, float? attack = null)
    {
        // Stays null when neither the caller nor the row gives an attack, which leaves the harm
        // text empty; an attack of 0 still counts as given.
        attack ??= stray.BaseBattleProp.FirstOrDefault(prop => prop.Attr == AttributeType.Attack)?.Value;
        icon1.Picture = $"monster_{stray.ModelId}";
        nameLab.Text = LanguageTool.GetText(stray.Name);
        desLab.Text = LanguageTool.GetTextOf("model_des_{0}", stray.ModelId);
        // The standing boss is asked about first, so its text, which takes no number, wins even
        // where the rules have a lord too.
        propLab.Text = attack is null ? ""
            : rules.HasStandingBoss ? LanguageTool.GetText("boss_harm_tip")
            : rules.HasLord ? LanguageTool.GetText("to_hurt", attack)
            : "";
        (tipIcon.SpriteName, armourLab.Text) = stray switch
        {
            { PhysicalNeutValue: > 0 } => ("ty_wufang", LanguageTool.GetText("stray_resists_physical")),
            { MagicNeutValue: > 0 } => ("ty_mofang", LanguageTool.GetText("stray_resists_magic")),
            _ => ("", ""),
        };
    }
}
