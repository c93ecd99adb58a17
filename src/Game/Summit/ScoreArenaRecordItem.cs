/*
 * Turns one saved score match into a line of text, a time and a coloured outcome, and can replay
 * it. Init stores the record first, because Tell and OnRecord both read it from the field.
 */
namespace Sixways.Game.Summit;

/// <summary>A score match of the player's, begun by either side.</summary>
public sealed class ScoreArenaRecordItem : Component
{
    /// <summary>
    /// The values of the record's Type: who began the match, seen from the player.
    /// </summary>
    private const int Attack = 0, Defence = 1;

    private Label msg = null!, timeLab = null!;
    private Badge outcome = null!;
    private Button button = null!;
    private VeskScoreArenaRecordEntity data_ = new();

    public void Init(VeskScoreArenaRecordEntity record)
    {
        data_ = record;
        // Only 1 is a win; any other value counts as lost.
        var isWon = record.IsWin == 1;
        msg.Text = Tell(isWon) + LanguageTool.GetText("battle_id_format", record.Id);
        timeLab.Text = TimeUtility.GetTimeShortText(record.CreatedAt);
        (outcome.Text, outcome.Hue) = (LanguageTool.GetText(isWon ? "arena_record_won" : "arena_record_lost"), isWon ? Hue.Jade : Hue.Ruby);
    }

    private string Tell(bool isWon)
    {
        // An unknown type gives no key and so no sentence, which leaves just the battle id in the
        // row.
        var key = (data_.Type, isWon) switch
        {
            (Attack, true) => "score_arena_record_log_1",
            (Attack, false) => "score_arena_record_log_2",
            (Defence, true) => "score_arena_record_log_3",
            (Defence, false) => "score_arena_record_log_4",
            _ => "",
        };
        // Area 0 leaves the name bare; area 12 with the name Bo gives "S12 Bo".
        var other = data_.BattleAreaId == 0 ? data_.BattleName : $"S{data_.BattleAreaId} {data_.BattleName}";
        // The change of score carries its sign: 15 reads "+15", -8 reads "-8" and 0 reads "0".
        return key == "" ? "" : LanguageTool.GetText(key, Label.Plain(other),
            $"{ScoreArenaManager.Instance.DivisionOf(data_.BattleScore)} {data_.BattleScore:N0}", $"{data_.DeltaScore:+0;-0;0}");
    }

    private void OnRecord() => button.SendOnce(() => ScoreArenaManager.Instance.Replay(data_.Id));
}
