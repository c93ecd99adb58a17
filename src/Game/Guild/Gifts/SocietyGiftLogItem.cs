/*
 * Fills a row of the gift's log with the taker's name and a short text for the time, both read
 * from the server's JSON.
 */
namespace Sixways.Game.Guild;

/// <summary>Somebody who has taken a gift.</summary>
public sealed class SocietyGiftLogItem : Component
{
    private Label nameLab = null!, timeLab = null!;

    public void SetInfo(JsonValue taker) =>
        (nameLab.Text, timeLab.Text) =
            (Label.Plain(taker["gpName"].GetText()), TimeUtility.GetTimeShortText2(taker.GetLong("receivedTime")));
}
