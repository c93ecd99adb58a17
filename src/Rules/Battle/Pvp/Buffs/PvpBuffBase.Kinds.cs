/*
 * Turns a gift into a running buff: Create picks the class by the row's kind, constructs it and
 * runs its Begin. PvpBuffManager.AddLogicBuff calls it once chance and immunity are settled, and
 * only afterwards decides whether the holder keeps the result. Create itself never adds the buff
 * to the holder's list.
 */
namespace Sixways.Rules;

// Which class serves which kind.
public partial class PvpBuffBase
{
    /// <summary>Null for the kinds that only battles on the road know.</summary>
    internal static PvpBuffBase? Create(PvpBuffGift gift)
    {
        // Kinds that share a class can still differ inside it: PvpBurnBuff answers blows for Bleed
        // alone, and PvpCastBuff picks its stat by BuffType. The bare PvpBuffBase serves kinds
        // that are merely looked up on the holder. A kind without an arm gives null, and
        // AddLogicBuff then stops before it covers older buffs.
        PvpBuffBase? buff = gift.Row.Kind switch
        {
            BuffType.Harm => new PvpHarmBuff(gift),
            BuffType.Burn or BuffType.Bleed or BuffType.Toxicosis => new PvpBurnBuff(gift),
            BuffType.Cure => new PvpCureBuff(gift),
            BuffType.CureTriggerHp => new PvpCureTriggerHpBuff(gift),
            BuffType.CureLowestHp => new PvpCureLowestrHpBuff(gift),
            BuffType.ClearDebuffAndCure => new PvpClearDebuffAndCureBuff(gift),
            BuffType.RemoveBuff => new PvpRemoveBuff(gift),
            BuffType.Dizziness or BuffType.Bind or BuffType.Sleep or BuffType.Immobilized =>
                new PvpDizzinessBuff(gift, PvpSkillActionType.Dizzy),
            BuffType.MotionLess => new PvpDizzinessBuff(gift, PvpSkillActionType.MotionLess),
            BuffType.RangeSpeedTimeDizziness => new PvpRangeSpeedTimeDizzinessBuff(gift),
            BuffType.AbsorbHarm => new PvpAbsorbHarmBuff(gift),
            BuffType.DecDefense or BuffType.ChangeAtk or BuffType.AddDodge or BuffType.AddDefend or BuffType.DamageBonus
                or BuffType.AttackSpeed or BuffType.Crit or BuffType.Hit or BuffType.MaxHp => new PvpAttributeBuff(gift),
            BuffType.AttributeShield => new PvpAttributeShieldBuff(gift),
            BuffType.SpecialBuffExtraDamage => new PvpSpecialBuffExtraDamageBuff(gift),
            BuffType.DecAnger or BuffType.AddAnger => new PvpAngerBuff(gift),
            BuffType.ReduceHarm => new PvpReduceHarmBuff(gift),
            BuffType.StrokesReduceHarm or BuffType.AttackIgnoreDefense => new PvpCastBuff(gift),
            BuffType.HeroLowLifeUpHarm => new PvpHeroLowLifeUpHarmBuff(gift),
            BuffType.HeroDeadAddAttack => new PvpHeroDeadAddAttackBuff(gift),
            BuffType.HpUnderAddDamageBonus => new PvpHpUnderAddDamageBonusBuff(gift),
            BuffType.BleedEctraHarm => new PvpBleedEctraHarmBuff(gift),
            BuffType.ReboundHarm => new PvpReboundHarmBuff(gift),
            BuffType.ResistSkillHarm => new PvpResistSkillHarmBuff(gift),
            BuffType.Counterattack => new PvpCounterattackBuff(gift),
            BuffType.CureHarmHp => new PvpCureHarmHpBuff(gift),
            BuffType.CureDamageRateHp => new PvpCureDamageRateHpBuff(gift),
            BuffType.HurtByItself => new PvpHurtByItselfBuff(gift),
            BuffType.Hid => new PvpHidBuff(gift),
            BuffType.ImmuneSkill => new PvpImmuneSkillBuff(gift),
            BuffType.ReboundBuff => new PvpReboundEffBuff(gift),
            BuffType.NextNormalAttackCrit => new PvpNextNormalAttackCritBuff(gift),
            BuffType.SureCrit or BuffType.BountySign => new PvpShownBuff(gift),
            BuffType.AvoidCrit or BuffType.ImmuneControl or BuffType.ImmuneNegative => new PvpBuffBase(gift),
            _ => null,
        };
        // Needs the finished constructor, which sets HurtType, HurtValue and Code. The buff is not
        // in the holder's list yet and IsKept is false, so a Begin that searches the list finds
        // only other buffs. Under COVER the older ones of its type are still there and end
        // afterwards.
        buff?.Begin();
        // Begin has already acted, so a caller that drops this buff doesn't undo, say, the rage
        // that PvpAngerBuff gave.
        return buff;
    }
}
