/*
 * Draws one candidate for a hero's slot: the shared row first, then the mastery that would apply,
 * the difference to the worn piece per attribute, and the weight against the room the hero has.
 */
namespace Sixways.Game.Items;

/// <summary>A piece that a hero could wear, compared with the one that it would replace.</summary>
public sealed class EquipDressItemCtrl : EquipRow
{
    private Label masterLab = null!;
    private HeroDetarEquipAttr weightCtr = null!;

    public void SetInfo(HeroInfo hero, EquipInfo piece, bool isChosen, Action<ItemBase> onClick)
    {
        Show(piece, isChosen, showsDevourLevel: true, onClick);
        // Red gear is mastered by grade, all other gear by material.
        var mastery = piece.config.Quality == EquipManager.RedEquipQuality
            ? HeroManager.Instance.GetUnlockGradMasterInfo(hero.heroId, GearGrowth.RedMasteryGradeOf(piece.config))
            : HeroManager.Instance.GetMasterInfo(hero.heroId, piece.config.Material);
        icon.SetRecommendState(mastery != null);
        masterLab.Text = mastery != null && piece.userId == 0 ? LanguageTool.GetText(mastery.Name) : "";

        var worn = hero.GetEquipInfoByPos(piece.config.Type);
        // Reckoned with this hero's skills, as the piece may have another wearer. If it would give
        // 120 here and the worn one gives 100, the difference is 20; with an empty slot it is 0.
        var onThisHero = EquipManager.Instance.Growth.OfPiece(piece.Progress, hero.LearnedSkills).Total;
        foreach (var (line, type) in attrList.Zip(piece.config.BaseBattleProp.Select(entry => entry.Attr)))
        {
            var difference = worn == null ? 0 : onThisHero.GetValueOrDefault(type) - worn.GetAttrDicByType(type);
            line.SetInfo(type, piece.GetAttrDicByType(type), 0, difference);
        }
        weightCtr.SetWeight(piece, hero.RoomFor(piece));
    }
}
