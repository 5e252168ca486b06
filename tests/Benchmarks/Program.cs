switch (args.Length == 0 ? "" : args[0])
{
    case "attacks":
        return Gloamcraft.Benchmarks.AttackBenchmark.Run(args.Length > 1 ? args[1] : "");
    case "base":
        BenchmarkDotNet.Running.BenchmarkRunner.Run<Gloamcraft.Benchmarks.BaseBenchmarks>();
        return 0;
    case "battle":
        BattleTickBenchmark.Run();
        return 0;
    case "battle-frames":
        Gloamcraft.Benchmarks.BattleFrameBenchmark.Run(args.Length > 1 ? args[1] : "Forest");
        return 0;
    case "bots":
        Gloamcraft.Benchmarks.BotBattleBenchmark.Run();
        return 0;
    case "balance":
        return Gloamcraft.Benchmarks.BalanceReport.Run(args[1..]);
    case "frame":
        BenchmarkDotNet.Running.BenchmarkRunner.Run<Gloamcraft.Benchmarks.FrameBenchmarks>();
        return 0;
    case "growth":
        Gloamcraft.Benchmarks.GrowthBenchmark.Run(
            args.Length > 1 ? args[1] : "", args.Length > 2 ? int.Parse(args[2]) : 1000);
        return 0;
    case "gui":
        Gloamcraft.Benchmarks.GuiBenchmark.Run();
        return 0;
    case "mechanics":
        Gloamcraft.Benchmarks.MechanicsBenchmark.Run();
        return 0;
    case "memory":
        Gloamcraft.Benchmarks.MemoryBenchmark.Run(args.Length > 1 ? int.Parse(args[1]) : 60);
        return 0;
    case "menus":
        Gloamcraft.Benchmarks.MenuBenchmark.Run(args.Length > 1 ? args[1] : "");
        return 0;
    case "picture":
        Gloamcraft.Benchmarks.PictureBenchmark.Run();
        return 0;
    case "protocol":
        BenchmarkDotNet.Running.BenchmarkRunner.Run<Gloamcraft.Benchmarks.LoginResponseBenchmark>();
        return 0;
    case "server":
        Gloamcraft.Benchmarks.ServerBenchmark.Run();
        return 0;
    case "server-alone":
        Gloamcraft.Benchmarks.ServerProcess.Run(args[1]);
        return 0;
    case "start":
        Gloamcraft.Benchmarks.StartBenchmark.Run(args[1..]);
        return 0;
    case "validator":
        Gloamcraft.Benchmarks.ValidatorBenchmark.Run();
        return 0;
    default:
        Console.Error.WriteLine(
            "usage: Benchmarks attacks [NAME] | base | battle | battle-frames [GROUND] | bots"
            + " | balance WHAT [COUNT [LEVEL...]] [--over FOLDER] | frame | growth [WHAT [COUNT]] | gui"
            + " | mechanics | memory [MINUTES] | menus [SCREEN] | picture | protocol | server"
            + " | start PROGRAM... | validator");
        return 2;
}
