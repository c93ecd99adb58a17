namespace Sixways.Game.Hero;

/// <summary>The round mark of a camp.</summary>
public sealed class HeroCampIconCtrl : Block
{
    private int shown;

    public void SetCamp(int camp) => Set(ref shown, camp);

    protected override void Compose() => Cover("icon", GameUtil.GetCampSpriteName(shown));
}
