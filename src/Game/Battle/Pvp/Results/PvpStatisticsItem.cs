namespace Sixways.Game.Battle;

/// <summary>One hero's blows, dealt and taken, on the scale of the whole battle.</summary>
public sealed class PvpStatisticsItem : Component
{
    private HeroItemCtrl hero = null!;
    private Badge fell = null!;
    private Progress dealt = null!, taken = null!;
    private Label dealtLab = null!, takenLab = null!;

    public void Init(PvpDeeds deeds, long most)
    {
        var sheet = deeds.Hero.CampHeroInfo;
        hero.SetInfo(sheet.HeroId, sheet.Level, sheet.Grade, sheet.StarLevel);
        hero.SetIconState(deeds.FellAfter is null);
        fell.Text = deeds.FellAfter is { } seconds ? $"{seconds:0} s" : "";
        (dealt.Value, taken.Value) = ((float)deeds.Dealt / Math.Max(1, most), (float)deeds.Taken / Math.Max(1, most));
        (dealtLab.Text, takenLab.Text) = ($"{deeds.Dealt:N0}", $"{deeds.Taken:N0}");
    }
}
