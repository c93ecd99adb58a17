/*
 * Starts a GameServer from the command line and holds the main thread on an event until SIGINT or
 * SIGTERM sets it, while a background thread hands typed lines to the server's console. Main
 * returns 0 after such a stop, 2 when the arguments are unusable and 1 when files or sockets
 * prevent the start.
 */
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Sixways.LocalServer;

/// <summary>Runs the server alone. Lines typed on its input are console commands for the player who logged in last.</summary>
internal static class Program
{
    private const string SignKeyVariable = "SIXWAYS_SIGN_KEY";

    private const string Usage = $"""
        Usage: Sixways.LocalServer --data FOLDER --sign-key KEY [options]
          --data FOLDER      where accounts and players are kept
          --sign-key KEY     the clients' sign key; or set {SignKeyVariable}
          --port N           the port to listen on; 0, the default, takes a free one
          --host ADDRESS     the address to listen on; 127.0.0.1 by default
          --tables FOLDER    table files to use in place of the packaged ones
          --start advanced   new players get a grown account
          --console on       clients may use the developers' console
          --seed N           makes luck repeatable
        """;

    private static int Main(string[] args)
    {
        try
        {
            using var stopped = new ManualResetEventSlim();
            using var interrupt = StopOn(PosixSignal.SIGINT, stopped);
            using var terminate = StopOn(PosixSignal.SIGTERM, stopped);
            // Declared last, so disposed first: the signal handlers and the event they set outlive
            // the server's shutdown.
            using var server = new GameServer(ReadOptions(args));
            Console.WriteLine($"Listening on {server.Host}:{server.Port}");
            // ReadLine may block for ever; a foreground thread would keep the process alive after
            // Main has returned.
            new Thread(() => ReadConsole(server)) { IsBackground = true }.Start();
            stopped.Wait();
            return 0;
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentException)
        {
            Console.Error.WriteLine($"{error.Message}\n{Usage}");
            return 2;
        }
        catch (Exception error) when (error is IOException or SocketException or UnauthorizedAccessException or InvalidDataException)
        {
            Console.Error.WriteLine($"The server cannot start: {error.Message}");
            return 1;
        }
    }

    private static ServerOptions ReadOptions(string[] args)
    {
        var options = new ServerOptions { DataFolder = "", SignKey = Environment.GetEnvironmentVariable(SignKeyVariable) ?? "" };
        // An odd argument at the end makes a chunk of one, which matches no pair below: "--port"
        // alone ends in the FormatException. Of repeated options the last wins, and --sign-key
        // beats the environment variable.
        foreach (var pair in args.Chunk(2))
        {
            options = pair switch
            {
                ["--data", var folder] => options with { DataFolder = folder },
                ["--sign-key", var key] => options with { SignKey = key },
                ["--port", var port] => options with { Port = ushort.Parse(port) },
                ["--host", var address] => options with { Address = IPAddress.Parse(address) },
                ["--tables", var folder] when Directory.Exists(folder) => options with { Tables = new PackagedTables(folder) },
                ["--start", "advanced"] => options with { StartAdvanced = true },
                ["--console", "on"] => options with { AllowConsole = true },
                ["--seed", var seed] => options with { Seed = int.Parse(seed) },
                _ => throw new FormatException($"The option {pair[0].Split('=')[0]} is unknown, or its value is not usable."),
            };
        }
        return options is { DataFolder: not "", Key: not "" }
            ? options
            : throw new FormatException("A data folder and a sign key are needed.");
    }

    private static PosixSignalRegistration StopOn(PosixSignal signal, ManualResetEventSlim stopped) =>
        PosixSignalRegistration.Create(signal, context =>
        {
            // Without this the system's default action would end the process before Main could
            // dispose the server.
            context.Cancel = true;
            stopped.Set();
        });

    private static void ReadConsole(GameServer server)
    {
        // The end of the input gives null, which ends this thread only; the server runs on.
        while (Console.ReadLine() is { } line)
            ServerOptions.Try(Console.WriteLine, Answer(line));

        string Answer(string line)
        {
            try
            {
                server.Console(line);
                return "Done.";
            }
            catch (Refusal refusal)
            {
                return $"{refusal.Message} The commands are:\n{DeveloperConsole.Help}";
            }
            catch (Exception error)
            {
                // An exception that left this thread would take down the whole process, so a
                // failed command becomes its answer and the next line is read.
                return error.Message;
            }
        }
    }
}
