/*
 * Compares the pairs of boxes that overlap in this physics step with the set kept from the step
 * before, and tells both objects of a pair whether the contact begins, lasts or ends. The new set
 * is complete and stored before the first call goes out.
 */
namespace Sixways.Engine;

public enum Contact { Enter, Stay, Exit }

/// <summary>Calls the objects of trigger boxes and of the boxes that overlap them, in every physics step.</summary>
internal static class Contacts
{
    private static readonly PerApplication<HashSet<(HitBox, HitBox)>> Touching = new(() => []);

    public static void Report()
    {
        var before = Touching.Value;
        // Without any trigger a non-empty old set still needs this pass, or its pairs would get no
        // exit.
        if (before.Count > 0 || HitBox.Active.Exists(static box => box.Trigger))
            Report(before, Touching.Value = Overlapping());
    }

    private static void Report(HashSet<(HitBox, HitBox)> before, HashSet<(HitBox, HitBox)> now)
    {
        foreach (var pair in now)
            Tell(pair, before.Contains(pair) ? Contact.Stay : Contact.Enter);
        foreach (var pair in before.Except(now))
            Tell(pair, Contact.Exit);
    }

    /// <summary>
    /// A pair starts with its trigger. Two triggers give one pair, the older first: serials 3 and 7
    /// give only (3, 7).
    /// </summary>
    private static HashSet<(HitBox, HitBox)> Overlapping()
    {
        var boxes = HitBox.Active.FindAll(box => Physics.Counts(box, []));
        return
        [
            .. from trigger in boxes
               where trigger.Trigger
               from other in boxes
               where other.Object != trigger.Object && !(other.Trigger && other.Serial < trigger.Serial) && Overlap(trigger, other)
               select (trigger, other),
        ];
    }

    private static bool Overlap(HitBox a, HitBox b)
    {
        // Steps from b's centre to a, then back to b; a remaining gap below 0.001 counts as
        // touching.
        var onB = b.Nearest(a.Nearest(b.Transform.ToWorld(b.Centre)));
        return Vector3.DistanceSquared(a.Nearest(onB), onB) < 1e-6f;
    }

    private static void Tell((HitBox A, HitBox B) pair, Contact contact)
    {
        pair.A.Object.TellContact(pair.B, contact);
        pair.B.Object.TellContact(pair.A, contact);
    }
}
