namespace Sixways.Game.Hero;

/// <summary>A rune slot of the grade page, with a bar below that fills as the rune goes in.</summary>
public sealed class HeroHeraldryItem : BaseHeraldryItem
{
    private const float FillSeconds = .34f;

    private Progress stepIcon = null!;
    private Particles effObj = null!;
    private HeroGradeEntity? shownStep;

    public void Show(int index, HeroInfo info, HeroGradeEntity? step, Action<HeroHeraldryItem> clickDel)
    {
        var wasEmpty = canInlay;
        Init(index, info, step?.HeraldryInfo.ElementAtOrDefault(index) ?? 0, step?.Grade ?? 0, () => clickDel(this));
        if (step != shownStep)
        {
            shownStep = step;
            stepIcon.Object.StopMotions();
            stepIcon.Value = canInlay ? 0 : 1;
        }
        else if (wasEmpty && !canInlay)
        {
            effObj.Play();
            Motion.Number(stepIcon.Object, 0, 1, FillSeconds, share => stepIcon.Value = share);
        }
    }
}
