/*
 * Fills the mailbox with letters of several kinds through start-up commands, then pictures the
 * list, two letters, and the box after all is taken and after all is deleted.
 */
namespace Sixways.Tour;

internal static class SocialStops
{
    [Stop]
    private static void Letters(TestGame game)
    {
        game.Enter(advanced: true, "letter knight", "wait 90000", "letter soup", "letter height", "letter goats", "letter left", "letter rain", "letter rank");
        game.Picture("mail-red");
        game.Press("MainMenuPanel/mailBoxBtn");
        game.Picture("mail");
        game.Press("MailPanel/list/2");
        game.Picture("mail-other");
        game.PressAndPicture("MailPanel/allGetBtn", "mail-all");
        // The delete button belongs to the mail panel, so whatever taking all has opened is closed
        // first.
        game.CloseDownTo<MailController>();
        game.Picture("mail-taken");
        game.Press("MailPanel/allDelBtn");
        game.Picture("mail-empty");
    }
}
