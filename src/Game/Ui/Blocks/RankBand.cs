namespace Sixways.Game.Ui;

/// <summary>For whom a prize is: the medal of one of the first three, or words for all others.</summary>
public sealed class RankBand : CaptionedBlock
{
    /// <summary>The only rank that it is for; 0 for several, or for something else.</summary>
    public int Rank { get; set => Set(ref field, value); }

    /// <summary>"Rank 1", or "Rank 4-10".</summary>
    public static string NameOf(RankRewardEntity band) => LanguageTool.GetText(
        LanguageConstant.RANK_FORMAT, band.RankStart == band.RankEnd ? $"{band.RankStart:N0}" : $"{band.RankStart:N0}-{band.RankEnd:N0}");

    public void Show(RankRewardEntity band) => (Text, Rank) = (NameOf(band), band.RankStart == band.RankEnd ? band.RankStart : 0);

    protected override void Compose()
    {
        if (RankRow.MedalOf(Rank) is { } medal)
            DrawSquare("medal", medal, 0, 0, Height);
        else
            Write("caption", Text, Lettering.Count(22), 0, 0, Width);
    }
}
