/*
 * Init stores the talent and its selection, sets the red dot and ties the click to the id;
 * ComposeBody then draws from what was stored. Levels and lock are looked up through LordTalent
 * during drawing.
 */
namespace Sixways.Game.Lord;

/// <summary>A talent in the lord's tree: its picture, level and name, with a red dot when it can be raised.</summary>
public sealed class MainHeroSkillItem : Pressable
{
    private const float PictureSide = 70, UnlearntAlpha = .5f;

    /// <summary>
    /// Null until Init has run, and ComposeBody draws nothing while it is.
    /// </summary>
    private LordTalent? shown;
    private bool isSelected;

    protected override Vector2 RedCorner => new(PictureSide * .4f, Top - PictureSide * .1f);

    public void Init(int id, Action<int> callback, bool selected = false)
    {
        using var changes = Together();
        (shown, isSelected) = (new(id), selected);
        Object.Name = $"{id}";
        Red = PlayerManager.Instance.CanUpgradeMainHeroTalent(id);
        SetClick(() => callback.Call(id));
    }

    protected override void ComposeBody()
    {
        if (shown is not { } talent)
            return;
        var picture = Part<SkillPicture>("picture", 0, Top - PictureSide / 2, PictureSide, PictureSide);
        (picture.Picture, picture.Locked, picture.Selected) = (talent.Icon, talent.IsLocked, isSelected);
        // The last level is tested first, so a full talent gets Good although its level is also
        // above 0. Sky marks one partly raised and Mist one not learnt.
        var ink = talent.Next == null ? Palette.Good : talent.Level > 0 ? Palette.Sky : Palette.Mist;
        Write("levelLab", talent.LevelText, Lettering.Count(16).In(ink), 0, Top - PictureSide - 36);
        var name = Write("nameLab", talent.Name, Lettering.Strong(16), 0, Top - PictureSide - 17, Width);
        name.Alpha = talent.Level > 0 ? 1 : UnlearntAlpha;
    }
}
